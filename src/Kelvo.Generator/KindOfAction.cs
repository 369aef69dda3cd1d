/*
 * Reads from Roslyn's operation tree which enum constants a kind expression, or an action's kind
 * property, can stand for. Named follows a value down to constant fields. Of climbs from a place
 * in the code through its parents and stops at the first construct that has tested the same
 * action's kind. Implied, LeftAfter and Matching each read one form of such a test, and the
 * compared value ends up in Named. A form that none of them recognises yields an empty sequence.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Operations;

namespace Kelvo.Generator;

/// <summary>Finds out what kinds of action a piece of code can mean. Where that is open, there are none.</summary>
static class KindOfAction
{
    /// <summary>The kinds that an expression can have as its value.</summary>
    public static IEnumerable<IFieldSymbol> Named(IOperation? kind) => kind switch
    {
        IFieldReferenceOperation { Field: { HasConstantValue: true } action } => [action],
        IConditionalOperation choice => [.. Named(choice.WhenTrue), .. Named(choice.WhenFalse)],
        ISwitchExpressionOperation choice => choice.Arms.SelectMany(arm => Named(arm.Value)),
        IConversionOperation conversion => Named(conversion.Operand),
        _ => [],
    };

    /// <summary>The kinds that an action can have at a place in the code, by the nearest question for it.</summary>
    public static IEnumerable<IFieldSymbol> Of(IOperation action, IOperation place)
    {
        // The child that the climb came from is kept in inner, so that a construct can tell which
        // side holds the place: a condition speaks only for its WhenTrue branch, and the left of
        // && only for the right.
        for (IOperation? inner = place, outer = place.Parent; outer != null; inner = outer, outer = outer.Parent)
        {
            // In a block the statements ahead of the place count: after "if (a.Kind != K.X)
            // return;" the rest of the block is taken as X. The return must stand without braces,
            // since a braced one is a block operation.
            IEnumerable<IFieldSymbol> found = outer switch
            {
                IPatternCaseClauseOperation clause when IsKindOf(action, (clause.Parent?.Parent as ISwitchOperation)?.Value) => Matching(clause.Pattern),
                ISwitchCaseOperation section when IsKindOf(action, (section.Parent as ISwitchOperation)?.Value) => section.Clauses.SelectMany(Matching),
                ISwitchExpressionArmOperation arm when IsKindOf(action, (arm.Parent as ISwitchExpressionOperation)?.Value) => Matching(arm.Pattern),
                IConditionalOperation choice when inner == choice.WhenTrue => Implied(action, choice.Condition),
                IBinaryOperation { OperatorKind: BinaryOperatorKind.ConditionalAnd } both when inner == both.RightOperand => Implied(action, both.LeftOperand),
                IBlockOperation block => block.Operations.TakeWhile(each => each != inner).SelectMany(each => LeftAfter(action, each)),
                _ => [],
            };
            // The nearest answer wins and outer tests are not merged in: a section for B inside
            // one for A or B gives only B.
            if (found.Any()) return found;
        }

        return [];
    }

    /// <summary>
    /// Both sides of &amp;&amp; hold once it is true, so the kinds of both are gathered; || proves
    /// neither and gives none. An equality counts only with the kind property on its left.
    /// </summary>
    static IEnumerable<IFieldSymbol> Implied(IOperation action, IOperation condition) => condition switch
    {
        IBinaryOperation { OperatorKind: BinaryOperatorKind.ConditionalAnd } both =>
            [.. Implied(action, both.LeftOperand), .. Implied(action, both.RightOperand)],
        IBinaryOperation { OperatorKind: BinaryOperatorKind.Equals } same when IsKindOf(action, same.LeftOperand) => Named(same.RightOperand),
        IIsPatternOperation question when IsKindOf(action, question.Value) => Matching(question.Pattern),
        _ => [],
    };

    /// <summary>What remains after all others were sent away.</summary>
    static IEnumerable<IFieldSymbol> LeftAfter(IOperation action, IOperation statement) =>
        statement is IConditionalOperation { WhenTrue: IReturnOperation, Condition: IBinaryOperation { OperatorKind: BinaryOperatorKind.NotEquals } other }
        && IsKindOf(action, other.LeftOperand) ? Named(other.RightOperand) : [];

    static IEnumerable<IFieldSymbol> Matching(ICaseClauseOperation clause) => clause switch
    {
        IPatternCaseClauseOperation pattern => Matching(pattern.Pattern),
        ISingleValueCaseClauseOperation value => Named(value.Value),
        _ => [],
    };

    /// <summary>
    /// "A or B" gives both kinds; negated, relational and "and" patterns give none.
    /// </summary>
    static IEnumerable<IFieldSymbol> Matching(IPatternOperation pattern) => pattern switch
    {
        IConstantPatternOperation constant => Named(constant.Value),
        IBinaryPatternOperation { OperatorKind: BinaryOperatorKind.Or } either => [.. Matching(either.LeftPattern), .. Matching(either.RightPattern)],
        _ => [],
    };

    /// <summary>Whether a value is a property of that very action.</summary>
    static bool IsKindOf(IOperation action, IOperation? value) =>
        value is IPropertyReferenceOperation { Instance: { } owner, Type.TypeKind: TypeKind.Enum } && owner.Syntax.IsEquivalentTo(action.Syntax);
}
