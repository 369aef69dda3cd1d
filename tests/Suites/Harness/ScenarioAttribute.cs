/*
 * Plugs scenarios into xUnit so that BaseTestSuite.Run executes them instead of a plain method
 * call. The attribute names the discoverer as text, by type and assembly, so renaming either
 * breaks discovery without a compile error. From there each class exists to create the next:
 * discoverer, case, case runner, test runner, invoker. Only the invoker changes how a test runs;
 * the others mostly pass their arguments on.
 */
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Suites;

/// <summary>Marks a scenario of a suite. One that cannot run yet says why in <see cref="FactAttribute.Skip"/>, and every run lists it with that.</summary>
[AttributeUsage(AttributeTargets.Method)]
[XunitTestCaseDiscoverer("Suites.ScenarioDiscoverer", "Suites")]
public sealed class ScenarioAttribute : FactAttribute;

/// <summary>Has the test runner hand each scenario to its suite, which sees it fail and can keep a picture of that.</summary>
public sealed class ScenarioDiscoverer(IMessageSink messages) : FactDiscoverer(messages)
{
    /// <summary>
    /// Replaces the plain fact case, which would otherwise bring in xUnit's own runners and bypass
    /// the suite.
    /// </summary>
    protected override IXunitTestCase CreateTestCase(ITestFrameworkDiscoveryOptions options, ITestMethod method, IAttributeInfo attribute) =>
        new Case(DiagnosticMessageSink, options.MethodDisplayOrDefault(), options.MethodDisplayOptionsOrDefault(), method);

    sealed class Case : XunitTestCase
    {
        /// <summary>
        /// xUnit creates a serialized case without arguments and fills it in afterwards, so this
        /// constructor has to stay public although no code here calls it.
        /// </summary>
        [Obsolete("The test runner restores cases with it.")]
        public Case() { }

        public Case(IMessageSink messages, TestMethodDisplay display, TestMethodDisplayOptions options, ITestMethod method)
            : base(messages, display, options, method) { }

        /// <summary>A list of what was left out is of use only with the reasons.</summary>
        protected override string GetDisplayName(IAttributeInfo attribute, string name) =>
            GetSkipReason(attribute) is { } reason ? $"{base.GetDisplayName(attribute, name)} ({reason})" : base.GetDisplayName(attribute, name);

        /// <summary>
        /// The empty array stands for the test method's arguments, as scenarios take none.
        /// SkipReason is passed on, so the base runner can report a skipped scenario without
        /// running it.
        /// </summary>
        public override Task<RunSummary> RunAsync(
            IMessageSink messages, IMessageBus bus, object[] arguments, ExceptionAggregator problems, CancellationTokenSource cancellation) =>
            new CaseRunner(this, DisplayName, SkipReason, arguments, [], bus, problems, cancellation).RunAsync();
    }

    sealed class CaseRunner(
        IXunitTestCase test, string name, string skip, object[] arguments, object[] data,
        IMessageBus bus, ExceptionAggregator problems, CancellationTokenSource cancellation)
        : XunitTestCaseRunner(test, name, skip, arguments, data, bus, problems, cancellation)
    {
        protected override XunitTestRunner CreateTestRunner(ITest test, IMessageBus bus, Type suite, object[] arguments, System.Reflection.MethodInfo scenario,
            object[] data, string skip, IReadOnlyList<BeforeAfterTestAttribute> around, ExceptionAggregator problems, CancellationTokenSource cancellation) =>
            new Runner(test, bus, suite, arguments, scenario, data, skip, around, problems, cancellation);
    }

    sealed class Runner(ITest test, IMessageBus bus, Type suite, object[] arguments, System.Reflection.MethodInfo scenario, object[] data, string skip,
        IReadOnlyList<BeforeAfterTestAttribute> around, ExceptionAggregator problems, CancellationTokenSource cancellation)
        : XunitTestRunner(test, bus, suite, arguments, scenario, data, skip, around, problems, cancellation)
    {
        /// <summary>
        /// The values come from the base class's properties, except for the aggregator, which must
        /// be the one passed in, because it collects the failures of this invocation.
        /// </summary>
        protected override Task<decimal> InvokeTestMethodAsync(ExceptionAggregator problems) =>
            new Invoker(Test, MessageBus, TestClass, ConstructorArguments, TestMethod, BeforeAfterAttributes, problems, CancellationTokenSource).RunAsync();
    }

    sealed class Invoker(ITest test, IMessageBus bus, Type suite, object[] arguments, System.Reflection.MethodInfo scenario,
        IReadOnlyList<BeforeAfterTestAttribute> around, ExceptionAggregator problems, CancellationTokenSource cancellation)
        : XunitTestInvoker(test, bus, suite, arguments, scenario, [], around, problems, cancellation)
    {
        /// <summary>
        /// The suite's Run does the set-up, calls the scenario, judges the log and keeps a picture
        /// on failure. Its exceptions pass through to xUnit, which records them. The cast requires
        /// that a class with scenarios derives from BaseTestSuite. Null tells xUnit that there is
        /// no task to await, so an async scenario would not be waited for.
        /// </summary>
        protected override object? CallTestMethod(object suite)
        {
            ((BaseTestSuite)suite).Run(TestMethod);
            return null;
        }
    }
}
