/*
 * Tests how jackpot tickers are read from a text with one game per line: name, tier types and
 * values, the last two split by dashes. A fake file hands out a task that the test completes with
 * its own text. Tickers connects that file to the provider, counts the update events and prints
 * what was stored.
 */
#include "client/features/lobby/data/impl/jackpot_tickers_provider.h"

#include <gmock/gmock.h>

#include "base/completion_source.h"
#include "base/text.h"
#include "client/core/localisation/localisation_assets_model.h"
#include "engine/testing/log_lines.h"

namespace qs::lobby {
namespace {

struct TickersFile final : Object, localisation::ILocalisationAssetsModel {
  Task<std::string> GetAsset(std::string, CancellationToken cancellation) override {
    Token = cancellation;
    // Each request gets a new source, so a second load does not meet the finished task of the
    // first.
    return Response.emplace().GetTask();
  }
  void DeleteCachedAsset() override { IsDeleted = true; }
  void LoadEmbeddedLanguage(const std::string&) override {}
  Task<> DownloadAssets(CancellationToken) override { return Task<>::FromResult(); }
  void SetSelectedLanguage(std::string) override {}

  std::optional<CompletionSource<std::string>> Response;
  CancellationToken Token;
  bool IsDeleted = false;
};

struct Tickers {
  Tickers() {
    Bindings->Instance(File).As<localisation::ILocalisationAssetsModel>();
    Provider = Bindings->Create<JackpotTickersProvider>();
    Provider->AvailableJackpotTickersUpdated += [this] { ++Updates; };
  }

  void Load(const std::string& text) {
    // The load must start first, because the request creates the Response that the next line
    // completes.
    const Task<> load = Provider->LoadFixedJackpotTickers();
    File->Response->TrySetResult(text);
    load.Result();
  }
  std::string Stored() const {
    std::string text;
    // Only these two names are asked for, in lower case, so a game stored as "B" does not appear.
    for (const std::string name : {"a", "b"}) {
      const auto* tickers = Provider->TryGetConfiguredJackpotTickersForGame(name);
      if (!tickers) continue;
      text += name + "=" + Join(tickers->GameTileJackpotTickerTypes, "|");
      for (const auto each : tickers->GameTileJackpotTickerValues) text += " " + std::to_string(each);
      text += ";";
    }
    return text;
  }

  const std::shared_ptr<TickersFile> File = Make<TickersFile>();
  const std::shared_ptr<Container> Bindings = Make<Container>();
  std::shared_ptr<JackpotTickersProvider> Provider;
  int Updates = 0;
};

// Lines before the bad one stay stored. The event is raised only if the reading reaches the end
// without a stop, so a final line break means no event, although the file is kept. A later line
// for the same game replaces the earlier one. The value with twenty digits does not fit into 64
// bits, which gives a warning and marks the file as corrupt.
TEST(JackpotTickers, AreReadUpToTheFirstBadLine) {
  const struct {
    const char* Text;
    const char* Stored;
    int Updates;
    std::size_t Warnings;
    bool IsCorrupt;
  } cases[] = {
      {"a,Major-Mini,5000000000-7\r\nb,Grand,1-2", "a=Major|Mini 5000000000 7;b=Grand 1 2;", 1, 0, false},
      {"a,Old,1\na,New,2\nB,Other,3", "a=New 2;", 1, 0, false},
      {"a,Mini,1\n", "a=Mini 1;", 0, 0, false},
      {"a,Mini,1\r\n\r\n", "a=Mini 1;", 0, 0, false},
      {"a,Mini,1\nb,Mi", "a=Mini 1;", 0, 0, true},
      {"\n<html>", "", 0, 0, true},
      {"a,Mini\nb,Mini,1", "", 0, 0, true},
      {"", "", 0, 0, true},
      {"a,Mini,1\nb,Mini,1,2", "a=Mini 1;", 0, 1, true},
      {"a,Mini,99999999999999999999\nb,Mini,1", "", 0, 1, true},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Text);
    const LogLines warnings(LogLevel::Warn);
    Tickers tickers;
    tickers.Load(each.Text);
    EXPECT_EQ(tickers.Stored(), each.Stored);
    EXPECT_EQ(tickers.Updates, each.Updates);
    EXPECT_EQ(warnings().size(), each.Warnings);
    EXPECT_EQ(tickers.File->IsDeleted, each.IsCorrupt);
  }
}

TEST(JackpotTickers, SurviveASoftRestartWhichCancelsTheRequest) {
  Tickers tickers;
  tickers.Load("a,Mini,1");
  tickers.Provider->Reset();
  // This is the token of the first request. The next load must get a fresh one, and the tickers of
  // "a" must still be there.
  EXPECT_TRUE(tickers.File->Token.IsCancelled());
  tickers.Load("b,Mini,2");
  EXPECT_FALSE(tickers.File->Token.IsCancelled());
  EXPECT_EQ(tickers.Stored(), "a=Mini 1;b=Mini 2;");
}

}  // namespace
}  // namespace qs::lobby
