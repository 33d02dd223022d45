/*
 * Reports ENG002 where a local or parameter of a type derived from Mortal is read after an await
 * or yield return without having been written since. Each body with such a wait gets a Flow, which
 * works on its control flow graph. Follow first spreads the sets of kept variables from block to
 * block until nothing changes, then goes through the blocks once more to report. Pass replays one
 * block: a wait adds variables to the set and a write removes one. Lambdas and local functions
 * have their own graphs, which Follow enters by calling itself.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.FlowAnalysis;
using Microsoft.CodeAnalysis.Operations;

/// Finds locals and parameters that hold a mortal object and are used after a wait, in the order in which the code really runs.
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class WaitAnalyzer : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor OverWait = new(
        "ENG002",
        "Mortal object in a local over a wait",
        "'{0}' may be destroyed during the wait before this use: read it again from its slot, or write {0}.Live()",
        "Engine",
        DiagnosticSeverity.Warning,
        true
    );

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [OverWait];

    public override void Initialize(AnalysisContext context)
    {
        // Blocks may be analyzed in parallel; nothing is shared between them, as each gets its own
        // Flow.
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterOperationBlockAction(c =>
        {
            foreach (var block in c.OperationBlocks)
                if (block.DescendantsAndSelf().Any(IsWait))
                    new Flow(c.ReportDiagnostic).Follow(c.GetControlFlowGraph(block));
        });
    }

    static bool IsWait(IOperation o) => o.Kind is OperationKind.Await or OperationKind.YieldReturn;

    /// One method with the functions inside it. The set that travels along holds what was kept over a wait.
    sealed class Flow(Action<Diagnostic> report)
    {
        /// <summary>
        /// The same syntax can be met more than once, so each place is remembered and reported
        /// once.
        /// </summary>
        readonly HashSet<Location> told = [];

        /// <summary>
        /// kept is what is already stale on entry. It is null for a whole body and for local
        /// functions, which start with an empty set; a lambda starts with what was stale where it
        /// is created.
        /// </summary>
        internal void Follow(ControlFlowGraph graph, ImmutableHashSet<ISymbol>? kept = null)
        {
            var mortals = new HashSet<ISymbol>(SymbolEqualityComparer.Default);
            foreach (var o in graph.OriginalOperation.Descendants())
                if (Mortal(o) is { } m)
                    mortals.Add(m);
            // Holds the set on entry to each block reached so far. Blocks that are never reached
            // get no entry and are not checked.
            var before = new Dictionary<BasicBlock, ImmutableHashSet<ISymbol>>
            {
                [graph.Blocks[0]] = kept ?? ImmutableHashSet.Create<ISymbol>(SymbolEqualityComparer.Default),
            };
            var open = new Queue<BasicBlock>([graph.Blocks[0]]);
            while (open.Count > 0)
            {
                var block = open.Dequeue();
                var after = Pass(graph, block, before[block], mortals, false);
                foreach (var next in Next(graph, block))
                {
                    bool known = before.TryGetValue(next, out var old);
                    // Being stale on one path is enough, so sets are joined. They only grow, so an
                    // equal count means an equal set, and the loop ends once no set grows: {a}
                    // joined with {a, b} queues the block again, a later {a} does not.
                    var all = known ? old!.Union(after) : after;
                    if (known && all.Count == old!.Count)
                        continue;
                    before[next] = all;
                    open.Enqueue(next);
                }
            }
            // Reports wait until the sets are final, because lambdas are entered from here with
            // the set of their place.
            foreach (var pair in before)
                Pass(graph, pair.Key, pair.Value, mortals, true);
            foreach (var f in graph.LocalFunctions)
                Follow(graph.GetLocalFunctionControlFlowGraph(f));
        }

        ImmutableHashSet<ISymbol> Pass(
            ControlFlowGraph graph,
            BasicBlock block,
            ImmutableHashSet<ISymbol> kept,
            HashSet<ISymbol> mortals,
            bool tell
        )
        {
            foreach (var o in Operations(block))
            {
                if (IsWait(o) || o is IReturnOperation { Kind: OperationKind.YieldReturn })
                {
                    // Marks all mortals of the body, even those not assigned yet; their first
                    // write takes them out again. The operand of the await was visited before, so
                    // door in "await Open(door)" is no late use.
                    kept = kept.Union(mortals);
                    continue;
                }
                if (tell && o is IFlowAnonymousFunctionOperation f)
                    Follow(graph.GetAnonymousFunctionControlFlowGraph(f), kept.Except(f.Symbol.Parameters)); // those come with the call
                if (Mortal(o) is not { } m)
                    continue;
                if (IsWritten(o))
                    kept = kept.Remove(m);
                else if (tell && kept.Contains(m) && !IsAsked(o) && told.Add(o.Syntax.GetLocation()))
                    report(Diagnostic.Create(OverWait, o.Syntax.GetLocation(), m.Name));
            }
            return kept;
        }

        /// In order of evaluation: what is inside comes first, and the right side of an assignment before the left.
        static IEnumerable<IOperation> Operations(BasicBlock block) =>
            block.Operations.Concat(block.BranchValue is { } v ? [v] : []).SelectMany(Inside);

        /// <summary>
        /// For "d = await Next(d)" the order is: read d, wait, write d. That leaves d fresh; with
        /// the target first, the wait would mark it again after the write.
        /// </summary>
        static IEnumerable<IOperation> Inside(IOperation o)
        {
            var parts = o is ISimpleAssignmentOperation a ? [a.Value, a.Target] : o.ChildOperations.AsEnumerable();
            return parts.SelectMany(Inside).Append(o);
        }

        /// Where the code may go on, also by an exception.
        static IEnumerable<BasicBlock> Next(ControlFlowGraph graph, BasicBlock block)
        {
            if (block.FallThroughSuccessor?.Destination is { } next)
                yield return next;
            if (block.ConditionalSuccessor?.Destination is { } other)
                yield return other;
            // An exception may leave any try around the block, so the catch and finally regions
            // beside each of them count as successors, from the innermost outwards.
            for (var r = block.EnclosingRegion; r is { Kind: not ControlFlowRegionKind.Root }; r = r.EnclosingRegion)
                if (r.Kind == ControlFlowRegionKind.Try)
                    foreach (var handler in r.EnclosingRegion!.NestedRegions.Where(n => n != r))
                        yield return graph.Blocks[handler.FirstBlockOrdinal];
        }

        /// <summary>
        /// Gives the variable that an operation reads or writes, or null. Ref locals are left out,
        /// as they are aliases of other storage.
        /// </summary>
        static ISymbol? Mortal(IOperation o) =>
            o switch
            {
                ILocalReferenceOperation { Local: { IsRef: false } l } when l.Type.Is("Mortal") => l,
                IParameterReferenceOperation { Parameter: var p } when p.Type.Is("Mortal") => p,
                IDeclarationPatternOperation { DeclaredSymbol: ILocalSymbol l } when l.Type.Is("Mortal") => l,
                IRecursivePatternOperation { DeclaredSymbol: ILocalSymbol l } when l.Type.Is("Mortal") => l,
                _ => null,
            };

        /// <summary>
        /// Patterns such as "x is Door d" write their variable, as do plain assignments and out
        /// arguments. A ref argument counts as a read.
        /// </summary>
        static bool IsWritten(IOperation o) =>
            o is IPatternOperation
            || o.Parent is ISimpleAssignmentOperation a && a.Target == o
            || o.Parent is IArgumentOperation { Parameter.RefKind: RefKind.Out };

        /// <summary>
        /// A variable passed to a method named Live is no late use. The second form is the same
        /// argument with a conversion around it.
        /// </summary>
        static bool IsAsked(IOperation o) =>
            o.Parent is IArgumentOperation { Parent: IInvocationOperation { TargetMethod.Name: "Live" } }
            || o.Parent
                is IConversionOperation { Parent: IArgumentOperation { Parent: IInvocationOperation { TargetMethod.Name: "Live" } } };
    }
}
