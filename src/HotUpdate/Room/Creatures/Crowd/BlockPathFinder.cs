/*
 * Finds ways over a set of ground blocks by depth-first search, where a step leads to a block that
 * shares a side. The random methods draw an end, and GetRandomPath a start too, then let
 * FindPathBetweenBlocks look for a way, up to tries times. Visited blocks are told apart by
 * object, but the goal is known by its coordinates.
 */
using System;
using System.Collections.Generic;

/// <summary>A square of ground beside the house, four lengths wide.</summary>
public class Block(int x, int y)
{
    public int X { get; set; } = x;
    public int Y { get; set; } = y;

    internal bool IsAt(Block other) => X == other.X && Y == other.Y;
}

/// <summary>Strolls from one block to another, not the shortest way.</summary>
public static class BlockPathFinder
{
    /// <summary>Those that share a side.</summary>
    public static List<Block> GetNeighbors(Block block, List<Block> blocks) =>
        blocks.FindAll(b => Math.Abs(b.X - block.X) + Math.Abs(b.Y - block.Y) == 1);

    /// <summary>The parts that no way joins.</summary>
    public static List<List<Block>> FindConnectedPaths(List<Block> blocks)
    {
        var (groups, visited) = (new List<List<Block>>(), new HashSet<Block>());
        foreach (var block in blocks)
            if (!visited.Contains(block))
            {
                groups.Add([]);
                DFS(block, blocks, visited, groups[^1]);
            }
        return groups;
    }

    /// <summary>
    /// Calls nest block by block, so the depth can reach the size of the group.
    /// </summary>
    static void DFS(Block block, List<Block> blocks, HashSet<Block> visited, List<Block> group)
    {
        visited.Add(block);
        group.Add(block);
        foreach (var next in GetNeighbors(block, blocks))
            if (!visited.Contains(next))
                DFS(next, blocks, visited, group);
    }

    /// <summary>Null when no way leads there.</summary>
    public static List<Block> FindPathBetweenBlocks(Block start, Block end, List<Block> blocks)
    {
        var path = new List<Block>();
        return DFSFindPath(start, end, blocks, [], path) ? path : null;
    }

    static bool DFSFindPath(Block current, Block end, List<Block> blocks, HashSet<Block> visited, List<Block> path)
    {
        visited.Add(current);
        path.Add(current);
        if (current.IsAt(end))
            return true;
        // Neighbours come in the order of blocks, which shapes the way. With (0,0), (1,0), (1,1),
        // (0,1) listed so, the way from (0,0) to (0,1) runs through all four, though the two
        // touch.
        foreach (var next in GetNeighbors(current, blocks))
            if (!visited.Contains(next) && DFSFindPath(next, end, blocks, visited, path))
                return true;
        // A dead end leaves path but stays in visited, so no block is tried twice.
        path.RemoveAt(path.Count - 1);
        return false;
    }

    public static List<Block> GetRandomPathWithStartBlock(Block start, List<Block> blocks, int tries)
    {
        // The end drawn may be start itself, which gives a path of one block.
        for (; tries > 0 && blocks.Count > 0; tries--)
            if (FindPathBetweenBlocks(start, blocks[Random.Shared.Next(blocks.Count)], blocks) is { } path)
                return path;
        return null;
    }

    /// <summary>The same on every device.</summary>
    public static List<Block> GetRandomPath(List<Block> blocks, int tries)
    {
        for (; tries > 0 && blocks.Count > 0; tries--)
        {
            // A try takes two of the room's draws, so devices need the same blocks in the same
            // order.
            var start = blocks[RoomUtil.RandomGenerator.NetRange(0, blocks.Count)];
            if (FindPathBetweenBlocks(start, blocks[RoomUtil.RandomGenerator.NetRange(0, blocks.Count)], blocks) is { } path)
                return path;
        }
        return null;
    }
}
