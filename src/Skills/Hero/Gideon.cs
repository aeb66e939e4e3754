namespace BattleSkill;

// Gideon has brought the deep along: its weight, its thirst, and what rolls about down there.

public class Skill_22402 : Skill_11041;
public class Skill_22403 : Skill_44012;
public class Skill_22404 : Skill_21002;
public class Skill_22405 : Skill_12012;
