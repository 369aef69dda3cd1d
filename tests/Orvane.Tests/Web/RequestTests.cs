/*
 * Puts web requests through their whole course: how they are built, sent on, refused and read. A
 * test either sets Mocks.HTTPRequestSend and plays the server itself, or lets the request reach a
 * StandIn service, through the Network given to the base fixture or through a WebClient of its
 * own. Requests made through APIUtil and APIRequest are awaited by stepping frames: Failure steps
 * the world until the task is completed, and Outcome turns the result into one string, the error
 * message or the value that was read. A mock must be set before the request is started.
 */
using System.Text;
using System.Text.Json;
using Engine;
using Orvane.Service;
using Xunit;
using static Orvane.APIRequest;

namespace Orvane.Tests;

public sealed class RequestTests : StoreFixture
{
    /// <summary>
    /// The password starts and ends with a space and holds quotes and backslashes, so a sign-in
    /// with it succeeds only if the body is escaped and read back exactly.
    /// </summary>
    const string Email = "kim@reds.example", Password = """ "quotes" and \back\slashes """;

    readonly StandIn service;

    /// <summary>
    /// The service has to exist before the base constructor runs, because that takes its Network.
    /// Passing it through a second constructor lets the base and the field share one object.
    /// </summary>
    public RequestTests() : this(new StandIn()) { }

    RequestTests(StandIn service) : base(new Outside { Web = service.Network })
    {
        this.service = service;
        // The world comes from the base constructor, so its address can be pointed at the service
        // only here.
        world.Get<Addresses>().Service = service.Address;
    }

    public override void Dispose()
    {
        // The fixture goes first, since it was built on the network of the service.
        base.Dispose();
        service.Dispose();
    }

    /// <summary>
    /// The rows sit on the borders of success: 200 and 299 are good, 199 and 300 are not. A good
    /// status with a list, HTML or nothing as its text reads as "{}", while a null text means that
    /// no answer came, whatever the status says.
    /// </summary>
    [Theory]
    [InlineData(200, """{"a":1}""", """{"a":1}""")]
    [InlineData(299, "", "{}")]
    [InlineData(200, "[1]", "{}")]
    [InlineData(200, "<html>", "{}")]
    [InlineData(199, "{}", "Server returned status code 199")]
    [InlineData(300, "{}", "Server returned status code 300")]
    [InlineData(200, null, "No internet connection")]
    public void Only_a_good_answer_counts_and_one_that_is_no_object_is_empty(int status, string? text, string result)
    {
        Mocks.HTTPRequestSend = (_, answer) => answer(status, text);
        Assert.Equal(result, Outcome(new WebRequest("GET", new Uri("https://anywhere.example/")).SendAsync(), json => json.GetRawText()));
        // The mock answered in place of the network, so the service must not have seen the
        // request.
        Assert.Empty(service.Network.Requests);
    }

    [Fact]
    public void Whoever_has_an_account_signs_in_with_any_password_and_others_do_not()
    {
        Account kim = service.Accounts.Add(Email, Password, "reds");
        Assert.Equal(kim.Id, Outcome(APIUtil.RequestAuthorizationAsync(Email, Password), auth => auth.Data!.Id));
        Assert.Equal("Server returned status code 401", Outcome(APIUtil.RequestAuthorizationAsync(Email, "wrong"), auth => auth.Data!.Id));
        Assert.Equal("Email can't be blank", Outcome(APIUtil.RequestAuthorizationAsync("", ""), auth => auth.Data!.Id));
        // Three attempts make two requests: the right and the wrong password go out, and the blank
        // email is refused before anything is sent.
        Assert.Equal(2, service.Network.Requests.Count);
    }

    /// <summary>
    /// Both rows must read as "123 9 5". The first writes numbers where text is expected, the
    /// second capitalises the names and gives teamConfigurations as a list whose entries differ in
    /// kind.
    /// </summary>
    [Theory]
    [InlineData("""{"authToken":"e30.eyJleHAiOjF9.s","data":{"id":123,"type":7,"teamConfigurations":{},"attributes":{"displayFirst":9,"sports":{},"teams":[5],"credentials":[]}}}""")]
    [InlineData("""{"AuthToken":"e30.eyJleHAiOjF9.s","Data":{"Id":"123","Attributes":{"DisplayFirst":"9","Teams":["5"]},"TeamConfigurations":[{"Data":[]},{"Data":{}}]}}""")]
    public void A_record_that_is_written_in_another_way_keeps_nobody_out(string answer)
    {
        Mocks.HTTPRequestSend = (_, tell) => tell(200, answer);
        Assert.Equal("123 9 5", Outcome(APIUtil.RequestAuthorizationAsync(Email, Password),
            auth => $"{auth.Data!.Id} {auth.Data.Attributes!.DisplayFirst} {auth.Data.Attributes.Teams![0]}"));
    }

    [Fact]
    public void A_record_without_attributes_signs_in()
    {
        // Here attributes is an empty list, where a full record has an object.
        Mocks.HTTPRequestSend = (_, tell) => tell(200, """{"authToken":"e30.eyJleHAiOjF9.s","data":{"id":"123","attributes":[]}}""");
        store.Dispatch(ACTIONS.LOGIN_PANEL_EMAIL_ENTERED, Email);
        store.Dispatch(ACTIONS.LOGIN_PANEL_PASSWORD_ENTERED, Password);
        store.Dispatch(ACTIONS.LOGIN_SUBMIT_LOGIN);
        Assert.True(world.Frames.StepUntil(() => !state.LoadingState.IsLoading));
        // Loading ends after a failure too, so the user's id and the absence of an error message
        // are checked together.
        Assert.Equal(("123", ""), (state.ConfigState.CurrentUserData?.Id, state.LoginState.LoginPanel.ErrorMessage ?? ""));
    }

    /// <summary>
    /// The rows cover a map from field to messages, of which the first is shown, names at the top
    /// level, and lists of objects. In the fourth row the field is named by "path", and
    /// "type":"field" must not be taken for it. JSON without a usable message gives the unknown
    /// error, and text that is no JSON gives the server error.
    /// </summary>
    [Theory]
    [InlineData("""{"errors":{"email":["is taken","is short"]}}""", "is taken", FIELD.REG_EMAIL)]
    [InlineData("""{"status":401,"password":"is wrong"}""", "is wrong", FIELD.REG_PASS)]
    [InlineData("""[{"field":"email","message":"is taken"}]""", "is taken", FIELD.REG_EMAIL)]
    [InlineData("""{"errors":[{"type":"field","msg":"is taken","path":"email"}]}""", "is taken", FIELD.REG_EMAIL)]
    [InlineData("""{"field":"email","message":null}""", LoginMiddleware.UNKNOWN_CREDENTIAL_ERROR_MESSAGE, FIELD.NONE)]
    [InlineData("""{"message":null}""", LoginMiddleware.UNKNOWN_CREDENTIAL_ERROR_MESSAGE, FIELD.NONE)]
    [InlineData("{}", LoginMiddleware.UNKNOWN_CREDENTIAL_ERROR_MESSAGE, FIELD.NONE)]
    [InlineData("Internal Server Error", LoginMiddleware.INTERNAL_SERVER_ERROR_MESSAGE, FIELD.NONE)]
    public void A_refusal_says_what_is_wrong_however_the_service_writes_it(string answer, string message, FIELD field)
    {
        // The status is 422 for each row, so the body alone decides which message and field
        // appear.
        Mocks.HTTPRequestSend = (_, tell) => tell(422, answer);
        store.Dispatch(ACTIONS.LOGIN_PANEL_EMAIL_ENTERED, Email);
        store.Dispatch(ACTIONS.LOGIN_PANEL_PASSWORD_ENTERED, Password);
        store.Dispatch(ACTIONS.LOGIN_SUBMIT_LOGIN);
        Assert.True(world.Frames.StepUntil(() => !state.LoadingState.IsLoading));
        Assert.Equal((message, field), (state.LoginState.LoginPanel.ErrorMessage, state.LoginState.LoginPanel.ErrorField));
    }

    [Fact]
    public void A_registration_arrives_whole_also_when_a_field_is_long()
    {
        // In UTF-8 these 300 letters take 600 bytes, so a length counted in characters would cut
        // the name.
        string name = new('ü', 300);
        Assert.Equal(name, Outcome(Register(name, "long enough", "long enough"), auth => auth.Data!.Attributes!.DisplayFirst));
        // The two differ only in the case of the first letter, which is enough to be refused.
        Assert.Equal("Password and confirmation must match", Outcome(Register("Kim", "long enough", "Long enough"), auth => auth.AuthToken));
        // Register uses the same Email for each call, so the account made by the first one is in
        // the way of this one.
        var refused = (FailureStatusCodeException)Failure(Register("Kim", "long enough", "long enough"))!;
        Assert.Contains("already been taken", refused.responseText);
    }

    [Fact]
    public void Nothing_is_asked_without_a_valid_token_and_a_token_goes_to_no_other_server()
    {
        // The exception comes from Authenticate itself, before there is anything to send.
        Assert.Throws<NotAuthenticatedException>(() => new APIRequest(REQUEST_TYPES.GET_OVERVIEW).Authenticate());

        Globals.SetAuthToken(service.Accounts.Tokens.Issue(service.Accounts.Add(Email, Password).Id));
        Assert.Equal("""{"playlists":[],"plays":[]}""",
            Outcome(new APIRequest(REQUEST_TYPES.GET_OVERVIEW).Authenticate().SendAsync(), json => json.GetRawText()));
        // Single also proves that the attempt without a token sent nothing. The request must not
        // follow redirects by itself, as it would take the token along to another address.
        Assert.False(Assert.Single(service.Network.Requests).FollowsRedirects);
    }

    /// <summary>
    /// Each mishap has to complete the task. Portal and Half read as an empty object and not as an
    /// error, while Cut and Vanishes count as a missing connection.
    /// </summary>
    [Theory]
    [InlineData(Mishap.Fails, "Server returned status code 500")]
    [InlineData(Mishap.Portal, "{}")]
    [InlineData(Mishap.Half, "{}")]
    [InlineData(Mishap.Cut, "No internet connection")]
    [InlineData(Mishap.Vanishes, "No internet connection")]
    public void Every_way_in_which_a_service_can_fail_has_an_end(Mishap mishap, string result)
    {
        service.Mishaps.Now = mishap;
        Assert.Equal(result, Outcome(new APIRequest(REQUEST_TYPES.CHECK_CONNECTION).SendAsync(), json => json.GetRawText()));
    }

    [Fact]
    public void A_service_that_keeps_silent_counts_as_no_connection()
    {
        service.Mishaps.Now = Mishap.Slow;
        using var web = new WebClient();
        var request = new WebRequest("GET", service.Address) { Timeout = TimeSpan.FromMilliseconds(50) };
        // Status 0 stands for no answer. Task.Run starts the send without this thread's
        // synchronization context, so that blocking for the result cannot hold up its
        // continuations.
        Assert.Equal(0, Task.Run(() => web.Send(request)).GetAwaiter().GetResult().Status);
    }

    /// <summary>
    /// A redirect that cannot be followed has to end as status 0, just like a timeout, and not as
    /// an exception out of Send.
    /// </summary>
    [Fact]
    public void A_portal_that_leads_nowhere_counts_as_no_connection()
    {
        service.Mishaps.Now = Mishap.Redirects;
        using var web = new WebClient();
        // It is sent on to "///login/".
        Assert.Equal(0, Task.Run(() => web.Send(new WebRequest("GET", new Uri($"{service.Address}//login")))).GetAwaiter().GetResult().Status);
    }

    [Fact]
    public void A_long_form_travels_in_parts_that_other_servers_take_for_fields()
    {
        WebRequest? sent = null;
        // The request is kept and never answered, so the task of Register is dropped below. This
        // works because the request is handed over before Register returns.
        Mocks.HTTPRequestSend = (request, _) => sent = request;
        string name = new('ü', 300);
        _ = Register(name, "long enough", "long enough");
        string[] type = sent!.ContentType!.Split("; boundary=");
        Assert.Equal("multipart/form-data", type[0]);
        // A boundary of hexadecimal digits needs no quotes in the header.
        Assert.Matches("^[0-9a-f]+$", type[1]);
        // Splitting at the delimiter gives one piece for each field and two more: an empty one
        // before the first delimiter, and the "--" and line break that close the body.
        string[] parts = Encoding.UTF8.GetString(sent.Body!).Split($"--{type[1]}");
        // The piece must match as a whole, so the name may be neither escaped nor shortened.
        Assert.Contains($"\r\nContent-Disposition: form-data; name=\"firstName\"\r\n\r\n{name}\r\n", parts);
        Assert.All(parts[1..^1], part => Assert.StartsWith("\r\nContent-Disposition: form-data; name=\"", part));
        Assert.Equal(("", "--\r\n"), (parts[0], parts[^1]));
    }

    [Fact]
    public void A_service_may_send_a_request_on_to_itself_and_to_nobody_else()
    {
        Account kim = service.Accounts.Add(Email, Password);
        service.Mishaps.Now = Mishap.Redirects;
        Assert.Equal(kim.Id, Outcome(APIUtil.RequestAuthorizationAsync(Email, Password), auth => auth.Data!.Id));
        // The service can call the email taken only if the form was still there after the
        // redirect.
        Assert.Contains("already been taken", ((FailureStatusCodeException)Failure(Register("Kim", "long enough", "long enough"))!).responseText);
        Assert.NotEqual("0", Outcome(APIUtil.DownloadFileFromUrlAsync($"{service.Address}v2/api/v2/ping"), file => $"{file.Length}"));
        Assert.All(service.Network.Requests, request => Assert.Contains(request.Headers, header => header.Name == "User-Agent"));

        using var other = new StandIn();
        // The other service knows the same account, so the sign-in would succeed there if the
        // redirect were followed. Status 308 shows that it was not.
        other.Accounts.Add(Email, Password);
        service.Mishaps.Elsewhere = other.Address;
        Assert.Equal("Server returned status code 308", Outcome(APIUtil.RequestAuthorizationAsync(Email, Password), auth => auth.Data!.Id));
    }

    /// <summary>
    /// A 308 repeats the POST with its body, which the other service takes with 200. A 303 asks for
    /// a GET, which it answers with 405. A 301 or 302 is handed back as it came. Only the 308 may
    /// leave a line in the statistics.
    /// </summary>
    [Theory]
    [InlineData(301, 301)]
    [InlineData(302, 302)]
    [InlineData(303, 405)]
    [InlineData(308, 200)]
    public void A_report_that_is_sent_elsewhere_arrives_whole_or_counts_as_not_sent(int redirection, int status)
    {
        using var other = new StandIn();
        (service.Mishaps.Now, service.Mishaps.Redirection, service.Mishaps.Elsewhere) = (Mishap.Redirects, redirection, other.Address);
        using var web = new WebClient();
        var report = new WebRequest("POST", new Uri(service.Address, "/statistics")) { Body = "{}"u8.ToArray(), ContentType = "application/json" };
        Assert.Equal(status, Task.Run(() => web.Send(report)).GetAwaiter().GetResult().Status);
        Assert.Equal(status == 200 ? ["{}"] : [], other.Statistics.Lines);
    }

    /// <summary>
    /// What follows the question mark is the user to sign in as, and what precedes it is the
    /// administrator's email. With another domain the whole text, "?42" included, stays an ordinary
    /// email.
    /// </summary>
    [Theory]
    [InlineData("boss@makers.example?42", true)]
    [InlineData("boss@others.example?42", false)]
    public void Only_an_administrator_signs_in_for_somebody_else(string email, bool isAdministrator)
    {
        world.Get<Addresses>().AdministratorsDomain = "makers.example";
        WebRequest? sent = null;
        Mocks.HTTPRequestSend = (request, _) => sent = request;
        _ = APIUtil.RequestAuthorizationAsync(email, "pass&word");
        Assert.Equal(isAdministrator, sent!.Address.AbsolutePath == "/v2/api/v2/hidden/login");
        string body = Encoding.UTF8.GetString(sent.Body!);
        // The "&" of the password has to become %26, or the form would break off at "pass".
        if (isAdministrator) Assert.Equal("user_id=42&admin_email=boss%40makers.example&admin_password=pass%26word", body);
        else Assert.Equal(email, JsonDocument.Parse(body).RootElement.GetProperty("email").GetString());
    }

    static Task<UserAuth> Register(string name, string password, string confirmation) =>
        APIUtil.RegisterUserAndGetAuthorizationAsync(new RegisterPanelState
        {
            AccountType = ACCOUNT_TYPES.PLAYER, FirstName = name, LastName = "Kay", Email = Email, Password = password, PasswordConfirmation = confirmation,
        });

    /// <summary>
    /// The failure is looked at first, because Result would throw for a task that failed; read runs
    /// only after a success.
    /// </summary>
    string? Outcome<T>(Task<T> task, Func<T, string?> read) => Failure(task)?.Message ?? read(task.Result);

    /// <summary>
    /// Steps frames until the task is completed, and fails the test if that does not happen. The
    /// exception is taken out of its AggregateException. Null means success, but a cancelled task
    /// gives null as well, and then Result throws in Outcome.
    /// </summary>
    Exception? Failure(Task task)
    {
        Assert.True(world.Frames.StepUntil(() => task.IsCompleted));
        return task.Exception?.InnerException;
    }
}
