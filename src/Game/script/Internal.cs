/*
 * Holds the handlers for waiting, jumps, arithmetic and flags, looked up by mnemonic. The outer
 * table works on any Core, the nested Main table only on the main core. Each handler returns a
 * Result that tells the core to go on, to stay on the instruction for another clock, or to end.
 * Values that scripts calculate with live in DataStorage, addressed by a text and a number.
 */
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>The four instructions that every core knows.</summary>
public static class Internal
{
    public static readonly InstructionTable<Core> Table = new()
    {
        ["Nop"] = _ => Next,
        ["Exit"] = _ => End,
        ["Blank"] = c => c.IsFirstClock ? Blank : Next,
        ["Wait"] = Wait,
    };

    public static bool IsExit(string mnemonic) => mnemonic == "Exit";

    /// <summary>Its start is kept in r[3].</summary>
    static Result Wait(Core c)
    {
        if (c.IsFirstClock)
            c.r[3] = c.EntryTime;
        // The first clock always gives Blank, so even a wait of 0 takes a second one. The margin
        // absorbs rounding: a wait of 0.5 is over from 0.499999.
        return !c.IsFirstClock && c.EntryTime - c.r[3] >= c.Real(0) - 1e-6 ? Next : Blank;
    }

    /// <summary>Control flow, arithmetic and flags of the main script. A jump goes on behind its target.</summary>
    public static class Main
    {
        public static readonly InstructionTable<MainCore> Table = new()
        {
            ["Jump"] = c => c.JumpTo(c.Int(0)),
            ["Call"] = c =>
            {
                // The address of the Call itself is pushed. A Call at 12 pushes 12, and Return,
                // going on behind its target, continues at 13.
                c.Push(c.pc);
                return c.JumpTo(c.Int(0));
            },
            ["Return"] = c => c.JumpTo(c.Pop()),
            ["Calc"] = c =>
            {
                // The left operand is also the destination: a stored 7 with "÷" and an immediate 2
                // becomes 3.
                DataStorage.Instance.Set(c.Text(0), c.Int(0), Calculate(c));
                return Next;
            },
            ["Branch"] = c => Calculate(c) == 1 ? c.JumpTo(c.Int(2)) : Next,
            ["SetFlag"] = c =>
            {
                DataStorage.Instance.Set(c.Text(0), c.Int(0), 1);
                return Next;
            },
            ["ResetFlag"] = c =>
            {
                DataStorage.Instance.Set(c.Text(0), c.Int(0), 0);
                return Next;
            },
            ["FlipFlag"] = c =>
            {
                DataStorage.Instance.Set(c.Text(0), c.Int(0), DataStorage.Instance.Get(c.Text(0), c.Int(0)) == 0 ? 1 : 0);
                return Next;
            },
        };

        /// <summary>A stored value, an operator, and an immediate or a second stored value.</summary>
        static int Calculate(MainCore c)
        {
            int left = DataStorage.Instance.Get(c.Text(0), c.Int(0));
            int right = c.Text(2) == "imm" ? c.Int(1) : DataStorage.Instance.Get(c.Text(2), c.Int(1));
            return OperationMain(left, right, c.Text(1));
        }

        /// <summary>
        /// Division by 0 keeps the left value, and a remainder by 0 is 0. The divisor -1 is handled
        /// apart because int.MinValue / -1 throws in C#. Division cuts toward zero, so -7 ÷ 2 is
        /// -3. Comparisons give 1 or 0, and Branch jumps only on exactly 1.
        /// </summary>
        public static int OperationMain(int left, int right, string symbol) =>
            symbol switch
            {
                "←" => right,
                "＋" => left + right,
                "－" => left - right,
                "×" => left * right,
                "÷" => right == 0 ? left
                : right == -1 ? -left
                : left / right,
                "％" => right is 0 or -1 ? 0 : left % right,
                "＝" => left == right ? 1 : 0,
                "≠" => left != right ? 1 : 0,
                "＞" => left > right ? 1 : 0,
                "≧" => left >= right ? 1 : 0,
                "＜" => left < right ? 1 : 0,
                "≦" => left <= right ? 1 : 0,
                _ => throw new ErrorFactorBase($"Unknown Operator [{symbol}]"),
            };
    }
}
