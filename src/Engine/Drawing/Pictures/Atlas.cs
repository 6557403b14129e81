namespace Engine;

/// <summary>
/// Shared textures for small pictures and letters, so that they are drawn together. Pages are divided into rows of similar heights;
/// a freed place joins its free neighbours.
/// </summary>
internal sealed class Atlas : IDisposable
{
    /// <summary>Larger pictures get a texture of their own.</summary>
    public const int LargestSide = 300;

    private const int Gap = 1, RowStep = 8;

    /// <summary>Room for all that a screen of the menu shows: wherever neighbours lie on different pages, the drawing begins anew.</summary>
    private const int PageWidth = 1024, PageHeight = 2048;

    private readonly List<Page> pages = [];

    /// <summary>The place is not cleared: fill it wholly. The gaps around it are: smoothed edges reach into them.</summary>
    public TexturePart Add(int width, int height, ReadOnlySpan<byte> pixels)
    {
        var (page, x, y) = Place(width + Gap, height + Gap);
        page.Texture.Update(x, y, width, height, pixels);
        Span<byte> empty = stackalloc byte[(Math.Max(width, height) + Gap) * 4];
        empty.Clear();
        page.Texture.Update(x, y + height, width + Gap, Gap, empty[..((width + Gap) * 4)]);
        page.Texture.Update(x + width, y, Gap, height, empty[..(height * 4)]);
        // The neighbour may be lower, and its gap too.
        if (x > 0) page.Texture.Update(x - Gap, y, Gap, height, empty[..(height * 4)]);
        return new TexturePart(page.Texture, new Rect(x, y, width, height), page.Free);
    }

    /// <summary>Opens the next page before the last one is full.</summary>
    public void MakeRoom()
    {
        if (pages is [] or [.., { IsHalfFull: true }]) pages.Add(new Page());
    }

    public void Dispose()
    {
        foreach (var page in pages) page.Texture.Dispose();
        pages.Clear();
    }

    private (Page, int X, int Y) Place(int width, int height)
    {
        foreach (var page in pages)
            if (page.Place(width, height) is var (x, y)) return (page, x, y);
        pages.Add(new Page());
        if (pages[^1].Place(width, height) is var (firstX, firstY)) return (pages[^1], firstX, firstY);
        throw new ArgumentException($"{width} x {height} pixels are too large for an atlas.");
    }

    private sealed class Page
    {
        private readonly List<Row> rows = [];
        private int used;

        public bool IsHalfFull => used > PageHeight / 2;

        /// <summary>Never cleared as a whole: that would take several frames.</summary>
        public readonly Texture Texture = Texture.Create(PageWidth, PageHeight, []);

        public (int X, int Y)? Place(int width, int height)
        {
            var rowHeight = (height + RowStep - 1) / RowStep * RowStep;
            Row? best = null;
            foreach (var row in rows)
            {
                // An emptier, higher row is taken only when little is wasted.
                if (row.Height < rowHeight || row.Height > rowHeight * 1.3f || (best is not null && best.Height <= row.Height) || !row.Fits(width)) continue;
                best = row;
            }
            if (best is null)
            {
                if (used + rowHeight > PageHeight || width > PageWidth) return null;
                rows.Add(best = new Row(used, rowHeight));
                used += rowHeight;
                ClearLine(used - 1);
            }
            return (best.Take(width), best.Y);
        }

        public void Free(TexturePart texture) => rows.Find(row => row.Y == (int)texture.Pixels.Y)?.Free((int)texture.Pixels.X, (int)texture.Pixels.Width + Gap);

        /// <summary>Pictures may be lower than their row; those of the next one touch its end.</summary>
        private void ClearLine(int y)
        {
            Span<byte> line = stackalloc byte[PageWidth * 4];
            line.Clear();
            Texture.Update(0, y, PageWidth, 1, line);
        }
    }

    private sealed class Row(int y, int height)
    {
        private readonly List<(int X, int Width)> free = [(0, PageWidth)];

        public readonly int Y = y, Height = height;

        public bool Fits(int width) => free.Exists(gap => gap.Width >= width);

        public int Take(int width)
        {
            var index = free.FindIndex(gap => gap.Width >= width);
            var (x, room) = free[index];
            if (room == width) free.RemoveAt(index);
            else free[index] = (x + width, room - width);
            return x;
        }

        public void Free(int x, int width)
        {
            var index = free.FindIndex(gap => gap.X > x);
            if (index < 0) index = free.Count;
            free.Insert(index, (x, width));
            if (index + 1 < free.Count && x + width == free[index + 1].X) Join(index);
            if (index > 0 && free[index - 1].X + free[index - 1].Width == x) Join(index - 1);
        }

        private void Join(int index)
        {
            free[index] = (free[index].X, free[index].Width + free[index + 1].Width);
            free.RemoveAt(index + 1);
        }
    }
}
