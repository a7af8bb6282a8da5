/*
 * Checks how an HTTP request gathers its parameters and how values become the texts it carries.
 * ParamsConverter turns values, lists and maps into names and texts, HttpRequest collects these
 * and drops empty ones, and UrlHelper encodes the query into the address. Much of this concerns
 * the difference between a parameter list that is absent and one that is there but empty.
 */
#include "api/runtime/http_request.h"

#include <gtest/gtest.h>

#include "api/example/records.h"
#include "api/neighbour/records.h"
#include "api/runtime/http_response.h"
#include "api/runtime/params_converter.h"

namespace qs::api {
namespace {

TEST(HttpRequest, NeverHoldsEmptyValues) {
  HttpRequest request;
  request.AddQueryParameter("a", "");
  request.AddHeader("a", "");
  // Adding a single empty value does not even create the list.
  EXPECT_FALSE(request.QueryParameters() || request.Headers() || request.HasFormParameters());

  // Adding a whole list creates the member first and then drops the empty entries, so it ends up
  // present but empty. An empty form still counts as data.
  request.AddQueryParameters({{"a", ""}});
  request.AddFormParameters({{"a", ""}});
  EXPECT_TRUE(request.QueryParameters() && request.QueryParameters()->empty());
  EXPECT_TRUE(request.HasFormParameters() && request.HasData());
  // With no parameters the address is returned untouched, even if it is no address.
  EXPECT_EQ(UrlHelper::ConvertToUrlWithQueryParameters("no url at all", request.QueryParameters()), "no url at all");

  request.AddQueryParameters({{"a", "1"}});
  request.AddQueryParameters({{"a", "2"}, {"b", ""}});
  // A repeated name is appended and does not replace the earlier value.
  EXPECT_EQ(request.QueryParameters(), (NameValues{{"a", "1"}, {"a", "2"}}));
}

TEST(HttpRequest, KnowsWhatItCarries) {
  HttpRequest request;
  EXPECT_EQ(request.Method, "GET");
  request.RawBody.emplace();
  EXPECT_TRUE(request.HasRawBody());
  // A raw body is tracked apart from the other content, so HasData stays false until Body is set.
  EXPECT_FALSE(request.HasData());
  request.Body = "x";
  EXPECT_TRUE(request.HasData());

  HttpRequest files;
  // A file without contents still takes up an entry, which is why two are counted below. Files
  // also make the request a form.
  files.AddFileParameter("file", std::nullopt);
  files.AddFileParameters({{"more", Bytes{1}}});
  EXPECT_TRUE(files.HasFormParameters());
  EXPECT_EQ(files.FileParameters()->size(), 2u);

  EXPECT_EQ(TempDownload::GetTempPath(DownloadRequest("http://h/x", "/data/x.bundle").PathOnDisk),
            "/data/x.bundle.download");
}

TEST(HttpRequest, FillsEveryPlaceholderOfAPath) {
  HttpRequest request;
  request.RelativeUrl = "/a/{id}/b/{id}/{name}";
  request.AddPathParameter("id", "7");
  request.AddPathParameter("name", "");
  // Both places of {id} are filled. An empty value leaves its placeholder standing.
  EXPECT_EQ(request.RelativeUrl, "/a/7/b/7/{name}");
}

TEST(HttpRequest, AppendsItsQueryToTheAddress) {
  // A blank becomes a plus sign and ü its two UTF-8 bytes. An address that already has a query is
  // continued with &, and a fragment stays last, so the query goes before #top. The last row fixes
  // which punctuation is left as it is: ~ and ' are escaped, the others in that name are not.
  const struct {
    std::string Url;
    NameValues Parameters;
    std::string Whole;
  } cases[] = {
      {"http://h/p", {{"a b", "x&y"}, {"c", "ü"}}, "http://h/p?a+b=x%26y&c=%C3%BC"},
      {"http://h/p?k=1", {{"a", "2"}}, "http://h/p?k=1&a=2"},
      {"http://h/p#top", {{"a", "2"}}, "http://h/p?a=2#top"},
      {"http://h/p", {{"ids[]", "1"}, {"ids[]", "2"}}, "http://h/p?ids%5B%5D=1&ids%5B%5D=2"},
      {"http://h/p", {{"-_.!*()~'", "+/%"}}, "http://h/p?-_.!*()%7E%27=%2B%2F%25"},
  };
  for (const auto& each : cases) {
    EXPECT_EQ(UrlHelper::ConvertToUrlWithQueryParameters(each.Url, each.Parameters), each.Whole);
  }
}

TEST(HttpResponse, FindsHeadersInAnyLetterCase) {
  const HeaderMap headers = {{"ov_error_code", "5"}};
  // The key is stored in lower case and found in upper case.
  EXPECT_EQ(headers.find("OV_ERROR_CODE")->second, "5");
}

TEST(ParamsConverter, WritesSingleValues) {
  using example::Provider;
  using neighbour::Size;
  EXPECT_EQ(ParamsConverter::ToString(0), "0");
  // This is one beyond 2^53 in size, which a double cannot hold exactly, so it fails if integers
  // pass through floating point.
  EXPECT_EQ(ParamsConverter::ToString(std::int64_t{-9007199254740993}), "-9007199254740993");
  EXPECT_EQ(ParamsConverter::ToString(1.5), "1.5");
  EXPECT_EQ(ParamsConverter::ToString(std::optional<bool>()), "");
  // An absent flag gives an empty text, but a flag that is false must be written.
  EXPECT_EQ(ParamsConverter::ToString(std::optional(false)), "false");
  EXPECT_EQ(ParamsConverter::ToString(std::string("a\"b")), "a\"b");
  // An enum value uses its wire text if it has one, as >= here, then its name, as Amazon, and its
  // number if it matches no member, as 42.
  EXPECT_EQ(ParamsConverter::ToString(Size::AtLeast), ">=");
  EXPECT_EQ(ParamsConverter::ToString(Provider::Amazon), "Amazon");
  EXPECT_EQ(ParamsConverter::ToString(static_cast<Size>(42)), "42");
  EXPECT_EQ(ParamsConverter::GetEnumMemberAttrValue(Provider::Amazon), std::nullopt);
  // An empty list gives an empty text rather than [], and so does an empty JSON array below.
  EXPECT_EQ(ParamsConverter::ToString(std::vector<int>()), "");
  EXPECT_EQ(ParamsConverter::ToString(std::vector{1, 2, 3}), "[1,2,3]");
  // A JSON text is written without its quotes.
  EXPECT_EQ(ParamsConverter::ToString(Json("text")), "text");
  EXPECT_EQ(ParamsConverter::ToString(Json(JsonArray{})), "");
  EXPECT_EQ(ParamsConverter::ToString(example::LongValue{.Amount = 1}), R"({"amount":1,"unit":null})");
  EXPECT_EQ(ParamsConverter::ToString(std::shared_ptr<example::ILongValue>()), "");
}

TEST(ParamsConverter, WritesListsInEveryStyle) {
  const std::vector ids = {1, 2, 3};
  // Passing false joins all items into one pair; passing true, as in the next check, gives one
  // pair per item under the same name.
  const auto joined = [&](std::string_view style) { return ParamsConverter::ToString("ids[]", ids, style, false); };
  EXPECT_EQ(ParamsConverter::ToString("ids[]", ids, SerialiseStyle::FormStyle, true),
            (NameValues{{"ids[]", "1"}, {"ids[]", "2"}, {"ids[]", "3"}}));
  EXPECT_EQ(joined(SerialiseStyle::FormStyle), (NameValues{{"ids[]", "1,2,3"}}));
  EXPECT_EQ(joined(SerialiseStyle::PipeDelimited), (NameValues{{"ids[]", "1|2|3"}}));
  EXPECT_EQ(joined(SerialiseStyle::SpaceDelimited), (NameValues{{"ids[]", "1 2 3"}}));
  // Style names must match exactly. One that is not recognised joins with commas.
  EXPECT_EQ(joined("PipeDelimited"), (NameValues{{"ids[]", "1,2,3"}}));
  // Joined items print as they do in logs.
  EXPECT_EQ(ParamsConverter::ToString("x", std::vector{neighbour::Size::AtLeast}, "form", false),
            (NameValues{{"x", "AtLeast"}}));
  // Joined booleans are capitalised, unlike the single value false in the test above.
  EXPECT_EQ(ParamsConverter::ToString("x", std::vector{true, false}, "form", false), (NameValues{{"x", "True,False"}}));
  // An absent list gives no pair at all, not a pair with an empty text.
  EXPECT_EQ(ParamsConverter::ToString("x", std::optional<std::vector<int>>(), "form", false), NameValues());
}

TEST(ParamsConverter, WritesMapsInEveryStyle) {
  const OrderedMap<std::string, Json> map = {{"b", "x"}, {"a", 1}, {"none", nullptr}};
  // The name wraps each key in brackets. The null entry stays as an empty text, and the order of
  // the map is kept.
  EXPECT_EQ(ParamsConverter::ToString("payload", map, SerialiseStyle::DeepObject, true),
            (NameValues{{"payload[b]", "x"}, {"payload[a]", "1"}, {"payload[none]", ""}}));
  // In form style each key becomes a parameter name and "payload" does not appear.
  EXPECT_EQ(ParamsConverter::ToString("payload", map, SerialiseStyle::FormStyle, true),
            (NameValues{{"b", "x"}, {"a", "1"}, {"none", ""}}));
  // Without one pair per entry, keys and values alternate in a single text. Commas separate them
  // even though the style asks for pipes, and the null at the end leaves a trailing comma.
  EXPECT_EQ(ParamsConverter::ToString("payload", map, SerialiseStyle::PipeDelimited, false),
            (NameValues{{"payload", "b,x,a,1,none,"}}));
}

}  // namespace
}  // namespace qs::api
