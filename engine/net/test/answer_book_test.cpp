/*
 * Checks how an AnswerBook picks among scripted answers and how it loads bodies from files. Book
 * passes a request straight to it through Received and Take, so no server or transport takes part.
 */
#include "engine/testing/net/answer_book.h"

#include <gmock/gmock.h>

#include <fstream>

#include "base/exception.h"
#include "engine/testing/device/temporary_folder.h"

namespace qs {
namespace {

class Book : public AnswerBook {
 public:
  using AnswerBook::AnswerBook;
  std::string Ask(const std::string& method, const std::string& url) {
    return Take(Received(method, url, {}, "")).Body;
  }
};

TEST(AnswerBook, FindsTheAnswerThatWasMeant) {
  Book book;
  book.Answer("GET *", {.Body = "anything"});
  book.Answer("GET /games/*", {.Body = "a game"});
  book.Answer("GET /games/7",
              [](const SentRequest& request) { return ScriptedAnswer{.Body = "seven" + request.Parameter("lang")}; });
  book.Answer("* https://cdn.test/games/7", {.Body = "a picture"});
  book.AnswerOnce("GET /games/*", {.Body = "first"});
  book.AnswerOnce("GET /games/*", {.Body = "second"});

  // The order matters: the first two requests for /games/7 use up the one-time answers, and the
  // third gets the lasting one. The query does not hinder the match, yet the callback can read it.
  const std::pair<std::string, std::string> cases[] = {
      {"http://a.test/games/7", "first"},    {"http://a.test/other", "anything"},
      {"http://a.test/games/7", "second"},   {"http://a.test/games/7?lang=fr", "sevenfr"},
      {"http://a.test/games/8/9", "a game"}, {"https://cdn.test/games/7?size=2", "a picture"},
  };
  for (const auto& [url, answer] : cases) EXPECT_EQ(book.Ask("GET", url), answer) << url;
  EXPECT_EQ(book.Unexpected(), "");
  EXPECT_EQ(book.Ask("POST", "http://a.test/games/7"), "");
  EXPECT_EQ(book.Unexpected(), "POST http://a.test/games/7\n");
  // Three GETs to a.test, one to cdn.test and the POST, whichever method, host or query they had.
  EXPECT_EQ(book.Sent("* /games/7").size(), 5u);
}

TEST(AnswerBook, ReadsAnswersFromFiles) {
  const TemporaryFolder folder;
  std::ofstream(folder / "missions.json") << "{\"missions\":[]}";
  Book book(folder.Path());
  book.Answer("POST /missions", "missions.json");
  EXPECT_EQ(book.Ask("POST", "http://a.test/missions"), "{\"missions\":[]}");
  // The file is read when the answer is registered, so a missing one throws here and not at a
  // request.
  EXPECT_THROW(book.Answer("POST /missions", "missing.json"), IoException);
}

}  // namespace
}  // namespace qs
