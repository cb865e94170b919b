using Quillory.Backend;

namespace Quillory.Tests.Backend;

public sealed class RedactorTests
{
    [Theory]
    [InlineData("""{"token":"abc","userId":7}""", """{"token":***,"userId":7}""")]
    [InlineData("""{"firstName" : "A \"q\" \\","email":"a@b.c"}""", """{"firstName" : ***,"email":***}""")]
    [InlineData("""{"phoneNo":441234,"age":3,"dob":null}""", """{"phoneNo":***,"age":3,"dob":***}""")]
    [InlineData("""{"Telephone":"1","askedQuestionslist":"1,2"}""", """{"Telephone":***,"askedQuestionslist":"1,2"}""")]
    [InlineData("""{"discountCode":"WIN-12""", """{"discountCode":***""")]
    [InlineData("""{"game":"{\"SessionToken\":\"a\\\"b\\\\\",\"GameId\":3}"}""", """{"game":"{\"SessionToken\":***,\"GameId\":3}"}""")]
    [InlineData("see https://host/api/x?access_token=abc&page=2", "see https://host/api/x?access_token=***&page=2")]
    [InlineData("""{"ProfilePictures":["a/b.png","c"],"question":"Which token?"}""", """{"ProfilePictures":***,"question":"Which token?"}""")]
    public void Secrets_and_people_are_taken_out(string line, string expected) => Assert.Equal(expected, Redactor.Redact(line));
}
