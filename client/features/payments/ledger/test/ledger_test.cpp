#include "client/features/payments/ledger/ledger.h"

#include <gmock/gmock.h>

#include <functional>

#include "base/clock.h"
#include "base/container.h"
#include "base/json.h"
#include "client/core/device/file_manager.h"
#include "client/core/device/file_manager_factory.h"
#include "client/features/payments/ledger/bindings.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/kill.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/test_clock.h"

namespace qs::payments {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr const char* kFile = "PaymentsLedger";
constexpr const char* kBackup = "PaymentsLedger.bak";
constexpr std::int64_t kNow = 639'028'224'000'000'000;  // 2026-01-01
constexpr std::int64_t kWeek = 7 * TimeSpan::kTicksPerDay;

// The file's text with one entry a transaction id.
std::string FileOf(const std::vector<std::string>& transactionIds, std::int64_t updatedAt = kNow) {
  JsonArray entries;
  for (const std::string& id : transactionIds) {
    entries.push_back(JsonObject{{"product_id", "coins"},
                                 {"store_product_id", nullptr},
                                 {"transaction_id", id},
                                 {"intent_id", "intent " + id},
                                 {"updated_at", updatedAt}});
  }
  return Json(JsonObject{{"entries", std::move(entries)}, {"revision", 4}}).ToString();
}

class LedgerTest : public testing::Test {
 protected:
  LedgerTest() {
    Clock::Use(_clock);
    _clock->Set(DateTime(kNow, DateTimeKind::Utc));
  }
  ~LedgerTest() override { Clock::Use(nullptr); }

  // A ledger as the next process has it.
  static std::shared_ptr<ILedger> Start() {
    const auto container = Make<Container>();
    container->Instance(device::FileManagerFactory::CreateFileManager(""));
    BindLedger(*container);
    return container->Resolve<ILedger>();
  }

  std::string PathOf(const std::string& name) const { return _platform.Folders->TemporaryCache + "/" + name; }
  // An absent file is "none".
  std::string TextOf(const std::string& name) const {
    return _platform.Files->IsFile(PathOf(name)) ? _platform.Files->Read(PathOf(name)) : "none";
  }
  void Put(const std::string& name, const std::string& text) const {
    text == "none" ? _platform.Files->Delete(PathOf(name)) : _platform.Files->Write(PathOf(name), text);
  }
  // The intents of the transactions that the ledger knows.
  static std::vector<std::string> IntentsOf(ILedger& ledger) {
    std::vector<std::string> intents;
    for (const char* id : {"a", "b", "c"}) {
      if (const auto entry = ledger.Read(id)) intents.push_back(entry->IntentId.value_or("absent"));
    }
    return intents;
  }

  const FakePlatform _platform;
  const std::shared_ptr<TestClock> _clock = std::make_shared<TestClock>();
};

TEST_F(LedgerTest, WritesTheFileThatInstalledClientsHave) {
  const auto ledger = Start();
  ledger->Create({.ProductId = "coins", .StoreProductId = "", .TransactionId = "a"});
  ledger->Create({.ProductId = "other", .TransactionId = "a"});
  EXPECT_EQ(TextOf(kFile),
            R"({"entries":[{"product_id":"coins","store_product_id":"","transaction_id":"a","intent_id":null,)"
            R"("offer_id":null,"catalog_id":null,"updated_at":639028224000000000}],"revision":1})");

  ledger->Update({.TransactionId = "a", .GameAccountId = "ada"});
  const auto next = Start();
  EXPECT_EQ(next->Read("a")->GameAccountId, "ada");
  EXPECT_EQ(next->Read("a")->StoreProductId, "");
  EXPECT_EQ(next->Read("a")->OfferId, std::nullopt);
  next->Delete({.TransactionId = "a"});
  EXPECT_EQ(TextOf(kFile), "none");
}

TEST_F(LedgerTest, FindsAnEntryByItsMostTellingId) {
  const auto fill = [&](ILedger& ledger) {
    ledger.Create({.ProductId = "p1", .TransactionId = "t1", .OfferId = "1"});
    ledger.Create({.ProductId = "p2", .StoreProductId = "s2", .OfferId = "2"});
    ledger.Create({.ProductId = "p1", .StoreProductId = "s3", .IntentId = "i3", .OfferId = "3"});
  };
  const std::tuple<LedgerEntry, const char*> cases[] = {
      {{.TransactionId = "t1", .IntentId = "i3"}, "3"},
      {{.ProductId = "p2", .TransactionId = "t1"}, "1"},
      {{.ProductId = "p1"}, "3"},  // the first has a transaction of its own
      {{.ProductId = "p9", .StoreProductId = "s2"}, "2"},
      {{.StoreProductId = "S2"}, "none"},
      {{}, "none"},
  };
  for (const auto& [query, expected] : cases) {
    const auto ledger = Start();
    fill(*ledger);
    LedgerEntry update = query;
    update.CatalogId = "found";
    ledger->Update(update);
    ledger->Delete(query);
    std::string deleted = "none";
    for (const char* id : {"t1", "s2", "i3"}) {
      if (!ledger->Read(id)) deleted = id == std::string("t1") ? "1" : id == std::string("s2") ? "2" : "3";
    }
    EXPECT_EQ(deleted, expected) << query.ToString();
    Put(kFile, "none");
  }

  const auto ledger = Start();
  fill(*ledger);
  EXPECT_EQ(ledger->Read("p1")->OfferId, "1");  // unlike above, also with a transaction
  ledger->Update({.TransactionId = "t3", .IntentId = "i3"});
  EXPECT_EQ(ledger->Read("t3")->ToString(),
            "ProductId:p1StoreProductId:s3TransactionId:t3IntentId:i3OfferId:3CatalogId:");
}

TEST_F(LedgerTest, DropsWhatHasNotChangedForAWeek) {
  Put(kFile, FileOf({"a"}, kNow - kWeek));
  EXPECT_THAT(IntentsOf(*Start()), ElementsAre("intent a"));
  EXPECT_EQ(TextOf(kFile), FileOf({"a"}, kNow - kWeek));

  const std::string old = FileOf({"b"}, kNow - kWeek - 1);
  const std::string entry = old.substr(old.find('[') + 1, old.find(']') - old.find('[') - 1);
  std::string both = FileOf({"a"});
  Put(kFile, both.insert(both.find(']'), "," + entry));
  const auto ledger = Start();
  EXPECT_THAT(IntentsOf(*ledger), ElementsAre("intent a"));
  EXPECT_EQ(Json::Parse(TextOf(kFile))["entries"].Items().size(), 1u);
  EXPECT_EQ(Json::Parse(TextOf(kFile))["revision"].As<int>(), 4);

  _clock->Advance(TimeSpan::FromSeconds(1));
  ledger->SetInactivePurchaseLifespan({});
  EXPECT_THAT(IntentsOf(*ledger), IsEmpty());
  EXPECT_EQ(TextOf(kFile), "none");
}

TEST_F(LedgerTest, LoadsWhatAnInterruptedOrDamagedWriteLeft) {
  const std::string half = FileOf({"b"}).substr(0, 60);
  const std::string undated =
      R"({"entries":[{"product_id":null,"store_product_id":null,"transaction_id":"a"}],"revision":1})";
  struct Case {
    std::string File;
    std::string Backup;
    std::vector<std::string> Intents;
    std::size_t Warnings = 0;
  };
  const Case cases[] = {
      {"none", "none", {}},
      {"", "none", {}},
      {FileOf({"a", "b"}), FileOf({"a"}), {"intent a"}},
      {half, FileOf({"a"}), {"intent a"}},
      {half, "", {}, 1},
      // The older client was stopped while it made the backup.
      {FileOf({"a"}), half, {"intent a"}, 1},
      {FileOf({"a"}), "", {"intent a"}},
      {undated, "none", {"absent"}},
      {half, "none", {}, 1},
      {R"({"entries":[]})", "none", {}, 1},
      {R"({"entries":{},"revision":1})", "none", {}, 1},
      {R"({"entries":[{"product_id":"a","store_product_id":null}],"revision":1})", "none", {}, 1},
      {R"({"entries":[{"product_id":"a","store_product_id":null,"transaction_id":null,"updated_at":-1}],"revision":1})",
       "none",
       {},
       1},
  };
  for (const Case& each : cases) {
    Put(kFile, each.File);
    Put(kBackup, each.Backup);
    const LogLines warnings(LogLevel::Warn);
    const std::string name = each.File + " and " + each.Backup;
    const auto ledger = Start();
    EXPECT_EQ(IntentsOf(*ledger), each.Intents) << name;
    EXPECT_EQ(warnings().size(), each.Warnings) << name;
    EXPECT_EQ(IntentsOf(*Start()), each.Intents) << name;

    ledger->Create({.TransactionId = "c", .IntentId = "new"});
    EXPECT_EQ(TextOf(kBackup), "none") << name;
    EXPECT_EQ(IntentsOf(*Start()).size(), each.Intents.size() + 1) << name;
  }
}

TEST_F(LedgerTest, ReadsTheFileAgainAfterAFailure) {
  Put(kFile, FileOf({"a"}));
  auto ledger = Start();
  _platform.Files->Fail(ScriptedFiles::Action::Read, kFile);
  EXPECT_THAT(IntentsOf(*ledger), IsEmpty());
  EXPECT_THAT(IntentsOf(*ledger), ElementsAre("intent a"));

  ledger = Start();
  _platform.Files->Fail(ScriptedFiles::Action::Read, kFile);
  ledger->Create({.TransactionId = "b", .IntentId = "new"});
  EXPECT_EQ(TextOf(kFile), FileOf({"a"}));
  ledger->SetInactivePurchaseLifespan(TimeSpan::FromDays(7));  // loads the ledger again
  EXPECT_THAT(IntentsOf(*ledger), ElementsAre("intent a", "new"));
  EXPECT_THAT(IntentsOf(*Start()), ElementsAre("intent a", "new"));
}

TEST_F(LedgerTest, KeepsItsEntriesWhenAChangeCannotBeWritten) {
  Put(kFile, FileOf({"a"}));
  const auto ledger = Start();
  IntentsOf(*ledger);
  const LogLines warnings(LogLevel::Warn);
  _platform.Files->Fail(ScriptedFiles::Action::Write, kFile);
  ledger->Create({.TransactionId = "b", .IntentId = "lost"});
  _platform.Files->Fail(ScriptedFiles::Action::Delete, kFile);
  ledger->Delete({.TransactionId = "a"});
  EXPECT_THAT(IntentsOf(*ledger), ElementsAre("intent a"));
  EXPECT_EQ(TextOf(kFile), FileOf({"a"}));
  EXPECT_EQ(warnings().size(), 2u);

  ledger->Create({.TransactionId = "b", .IntentId = "kept"});
  EXPECT_THAT(IntentsOf(*Start()), ElementsAre("intent a", "kept"));
}

TEST_F(LedgerTest, SurvivesAKillAtEverySystemCall) {
  struct Case {
    const char* Name;
    std::string File;
    std::string Backup;
    std::function<void(ILedger&)> Change;
    std::vector<std::string> Before;
    std::vector<std::string> After;
  };
  const Case cases[] = {
      {"the first purchase",
       "none",
       "none",
       [](ILedger& ledger) { ledger.Create({.TransactionId = "a", .IntentId = "new"}); },
       {},
       {"new"}},
      {"an update",
       FileOf({"a", "b"}),
       "none",
       [](ILedger& ledger) { ledger.Update({.TransactionId = "a", .IntentId = "new"}); },
       {"intent a", "intent b"},
       {"new", "intent b"}},
      {"the last purchase",
       FileOf({"a"}),
       "none",
       [](ILedger& ledger) { ledger.Delete({.TransactionId = "a"}); },
       {"intent a"},
       {}},
      {"a purchase after an older client's backup",
       FileOf({"b"}),
       FileOf({"a"}),
       [](ILedger& ledger) { ledger.Create({.TransactionId = "c", .IntentId = "new"}); },
       {"intent a"},
       {"intent a", "new"}},
  };
  for (const Case& each : cases) {
    int lost = 0;
    int kept = 0;
    // Every other stop: the disk does not change between the end of a call and the start of the next one.
    for (int stops = 0;; stops += 2) {
      Put(kFile, each.File);
      Put(kBackup, each.Backup);
      const auto ledger = Start();
      if (each.Backup == "none") IntentsOf(*ledger);  // loads it, which then changes nothing
      const bool isKilled = IsKilledAfter(stops, [&] { each.Change(*ledger); });
      const std::vector<std::string> intents = IntentsOf(*Start());
      ASSERT_TRUE(intents == each.After || (isKilled && intents == each.Before))
          << each.Name << ", " << stops << " stops: " << testing::PrintToString(intents);
      if (!isKilled) break;
      ++(intents == each.Before ? lost : kept);
    }
    EXPECT_GT(lost, 0) << each.Name;
    EXPECT_GT(kept, 0) << each.Name;
  }
}

}  // namespace
}  // namespace qs::payments
