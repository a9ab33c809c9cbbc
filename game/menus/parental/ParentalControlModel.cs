/*
 * Draws a sum, mixes its answer among wrong ones and checks the one chosen. Task and answer are
 * replaced together, so after GenerateNewTask the variants must be fetched again, or the right one
 * may be missing.
 */
using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A small sum that keeps small children from what lies behind it.</summary>
public sealed class ParentalControlModel
{
    const int MIN_RANDOM_TASK_VALUE = 1,
        MAX_RANDOM_TASK_VALUE = 9;

    readonly World _world;
    string _currentTask = "";
    int _currentValidAnswer;

    public ParentalControlModel(World world)
    {
        _world = world;
        GenerateNewTask();
    }

    public void GenerateNewTask()
    {
        // The upper bound of Next is exclusive, hence the + 1: numbers run from 1 to 9 and sums
        // from 2 to 18.
        int Draw() => _world.Random.Next(MIN_RANDOM_TASK_VALUE, MAX_RANDOM_TASK_VALUE + 1);
        int a = Draw(),
            b = Draw();
        (_currentTask, _currentValidAnswer) = ($"{a}+{b} =", a + b);
    }

    /// <summary>"3+5 ="</summary>
    public string GetCurrentTask() => _currentTask;

    /// <summary>Answers to choose from. One of them is right.</summary>
    public string[] GetNewAnswerVariants(int count)
    {
        // Of 1 to 18 this leaves 17 wrong numbers, all different, so count must lie between 1 and
        // 18.
        int[] wrong = [.. Enumerable.Range(1, 2 * MAX_RANDOM_TASK_VALUE).Where(number => number != _currentValidAnswer)];
        _world.Random.Shuffle(wrong);
        int[] answers = [_currentValidAnswer, .. wrong[..(count - 1)]];
        _world.Random.Shuffle(answers);
        return Array.ConvertAll(answers, answer => answer.ToString(CultureInfo.InvariantCulture));
    }

    public bool CheckAnswer(string answer)
    {
        if (int.TryParse(answer, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number))
            return number == _currentValidAnswer;
        _world.Log.Error("Invalid value, numeric value required");
        return false;
    }
}
