/*
 * Compares the exact bytes that WebForm produces, URL-encoded for text alone and multipart once
 * there is a file, and checks how Url splits, escapes and unescapes addresses.
 */
#include "engine/net/web_form.h"

#include <gtest/gtest.h>

#include "engine/net/url.h"

namespace qs {
namespace {

TEST(WebForm, EncodesTextFields) {
  WebForm form;
  form.AddField("a b", "x&y=z");
  // A space turns into "+", so a real plus needs %2B. The ü is two bytes in UTF-8.
  form.AddField("c", "ü+");
  const auto encoded = form.Encode();
  EXPECT_EQ(encoded.Body, "a+b=x%26y%3Dz&c=%C3%BC%2B");
  EXPECT_EQ(*encoded.Headers.Find("Content-Type"), "application/x-www-form-urlencoded");
  EXPECT_EQ(WebForm().Encode().Body, "");
}

TEST(WebForm, SendsBinaryPartsBehindTheFields) {
  WebForm form;
  // The content contains the boundary numbered 1, which forces the form on to 2. Quotes and line
  // breaks in the name must be escaped, or they would end the header early.
  form.AddFile("log\"\r\nX: 1", std::string("\0form-part-1-end\xFF", 17));
  form.AddField("user", "7");
  const auto encoded = form.Encode();
  EXPECT_EQ(*encoded.Headers.Find("Content-Type"), "multipart/form-data; boundary=form-part-2-end");
  const std::string expected =
      "--form-part-2-end\r\n"
      "Content-Disposition: form-data; name=\"user\"\r\n\r\n"
      "7\r\n"
      "--form-part-2-end\r\n"
      "Content-Disposition: form-data; name=\"log%22%0D%0AX: 1\"; filename=\"log%22%0D%0AX: 1\"\r\n"
      "Content-Type: application/octet-stream\r\n\r\n" +
      std::string("\0form-part-1-end\xFF", 17) + "\r\n--form-part-2-end--\r\n";
  EXPECT_EQ(encoded.Body, expected);
}

TEST(Url, KnowsItsParts) {
  const auto url = Url::Parse("WSS://[::1]:8443/a%20b?x=1&y");
  ASSERT_TRUE(url);
  // The scheme is lowered and the host loses its brackets, but the path stays escaped.
  EXPECT_EQ(url->Scheme + ' ' + url->Host + ' ' + url->Path + ' ' + url->Query, "wss ::1 /a%20b x=1&y");
  EXPECT_EQ(url->HostAndPort(), "[::1]:8443");
  EXPECT_EQ(Url::Parse("https://example.com")->HostAndPort(), "example.com");
  EXPECT_EQ(Url::Parse("https://example.com")->Path, "/");
  EXPECT_EQ(Url::Parse("http://example.com?x")->Port, 80);
  EXPECT_FALSE(Url::Parse("no address"));
}

TEST(Url, EscapesAndUnescapes) {
  EXPECT_EQ(EscapeUrl("a b/ü~+"), "a%20b%2F%C3%BC~%2B");
  // Unlike in forms, "+" stays a plus, and incomplete escapes are left as they are.
  EXPECT_EQ(UnescapeUrl("a%20b%2f%C3%BC~+ 100% %4 %zz"), "a b/ü~+ 100% %4 %zz");
}

}  // namespace
}  // namespace qs
