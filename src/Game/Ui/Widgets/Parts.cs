namespace Cairnwake.Game;

/// <summary>Parts of a screen that stand in a row, of which some may stay away.</summary>
public static class Parts
{
    extension<TPart>(IReadOnlyList<TPart> parts) where TPart : Component
    {
        /// <summary>Shows the first few.</summary>
        public void Show(int count)
        {
            for (int i = 0; i < parts.Count; i++)
                parts[i].Object.Active = i < count;
        }

        /// <summary>Shows a part for each of the things, as far as there are any, and fills it with that.</summary>
        public void Fill<T>(IReadOnlyList<T> things, Action<TPart, T> fill)
        {
            parts.Show(things.Count);
            for (int i = 0; i < Math.Min(parts.Count, things.Count); i++)
                fill(parts[i], things[i]);
        }
    }
}
