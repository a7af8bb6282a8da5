/*
 * Drives the ledger through the container, with a fake disk and a clock that the tests move.
 * Several tests put a file on the disk or fill a ledger, act on it, and then start a second
 * ledger, which has only the disk to go by. The fixture's platform holds that disk for all ledgers
 * of one test, so a loop over cases has to reset the files itself.
 */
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
// The ledger itself only reads and deletes a backup, so a test that needs one puts it there.
constexpr const char* kBackup = "PaymentsLedger.bak";
// A whole second, because the ledger rounds times down to seconds when it writes them.
constexpr std::int64_t kNow = 639'028'224'000'000'000;  // 2026-01-01
constexpr std::int64_t kWeek = 7 * TimeSpan::kTicksPerDay;

// The file's text with one entry a transaction id.
std::string FileOf(const std::vector<std::string>& transactionIds, std::int64_t updatedAt = kNow) {
  JsonArray entries;
  for (const std::string& id : transactionIds) {
    // Leaves out offer_id and catalog_id, which the ledger writes even when they are null. A file
    // that still equals this text has therefore not been written again.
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
    // A new container each time, so that only the disk carries over from an earlier ledger. The
    // file is not read here but at the first operation, so a test can still arrange failures after
    // this call.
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
    // Each of the three reads is an operation of its own, so after a failed load the next one
    // already tries again. The result has the order of the ids, not of the file.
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
  // The same transaction again. That only one of the two has a store product does not make them
  // different, so this one is ignored and the revision stays at 1.
  ledger->Create({.ProductId = "other", .TransactionId = "a"});
  EXPECT_EQ(TextOf(kFile),
            R"({"entries":[{"product_id":"coins","store_product_id":"","transaction_id":"a","intent_id":null,)"
            R"("offer_id":null,"catalog_id":null,"updated_at":639028224000000000}],"revision":1})");

  ledger->Create({.ProductId = "gems", .IntentId = "i", .GameAccountId = "ada", .IsUnreported = true});
  const auto next = Start();
  EXPECT_EQ(next->Read("gems")->GameAccountId, "ada");
  EXPECT_TRUE(next->Read("gems")->IsUnreported);
  EXPECT_EQ(next->Read("a")->StoreProductId, "");
  EXPECT_EQ(next->Read("a")->OfferId, std::nullopt);
  next->Delete({.TransactionId = "a"});
  // This entry has no transaction, so its intent finds it. With the last entry gone, the file is
  // deleted instead of holding an empty list.
  next->Delete({.IntentId = "i"});
  EXPECT_EQ(TextOf(kFile), "none");
}

// The offers' ids name the entries, the last of which is the newest.
TEST_F(LedgerTest, KnowsWhichPurchaseTheStoreReports) {
  // Claim takes the entry with the highest score: 5 for the transaction, 4 for the intent, and for
  // the product alone 3 for a pending payment of the account, 2 for one of another account and 1
  // for an unreported attempt.
  const LedgerEntry paid{.StoreProductId = "coins", .TransactionId = "t1", .OfferId = "paid", .GameAccountId = "ada"};
  // An empty transaction id is still an id, so this one is paid and a report of t2 scores 0.
  const LedgerEntry free{.StoreProductId = "coins", .TransactionId = "", .OfferId = "free", .GameAccountId = "ada"};
  const LedgerEntry pending{.StoreProductId = "coins", .IntentId = "i1", .OfferId = "pending", .GameAccountId = "ada"};
  const LedgerEntry bens{.StoreProductId = "coins", .IntentId = "i2", .OfferId = "ben's", .GameAccountId = "ben"};
  const LedgerEntry asked{
      .StoreProductId = "coins", .IntentId = "i3", .OfferId = "asked", .GameAccountId = "ada", .IsUnreported = true};
  const LedgerEntry again{.StoreProductId = "coins",
                          .IntentId = "i4",
                          .OfferId = "asked again",
                          .GameAccountId = "ada",
                          .IsUnreported = true};
  const LedgerEntry failed{.StoreProductId = "coins",
                           .IntentId = "i6",
                           .OfferId = "failed",
                           .GameAccountId = "ada",
                           .IsUnreported = true,
                           .HasFailed = true};
  LedgerEntry cancelled = failed;
  cancelled.OfferId = "cancelled";
  cancelled.IsCancelled = true;
  // Without an account it passes for anyone's own, and so scores 3 for ben too.
  const LedgerEntry older{.StoreProductId = "coins", .IntentId = "i5", .OfferId = "noted by an older client"};
  const auto report = [](const char* product, const char* transaction, const char* account) {
    return LedgerEntry{.StoreProductId = product, .TransactionId = transaction, .GameAccountId = account};
  };
  const struct {
    const char* What;
    std::vector<LedgerEntry> Entries;
    LedgerEntry Report;
    const char* Found;
    // The time between the attempts and the report; a negative one sets the clock back. Another
    // account's failure still matches after 59 but not after 60.
    int Minutes = 0;
  } cases[] = {
      {"by its transaction", {paid, pending, asked}, report("coins", "t1", "ben"), "paid"},
      {"by its intent", {paid, pending, asked, again}, {.TransactionId = "t2", .IntentId = "i3"}, "asked"},
      {"a pending payment first", {pending, asked}, report("coins", "t2", "ada"), "pending"},
      {"the account's own", {bens, pending, bens}, report("coins", "t2", "ada"), "pending"},
      {"another account's", {bens}, report("coins", "t2", "ada"), "ben's"},
      {"not what is paid", {paid, free}, report("coins", "t2", "ada"), "none"},
      {"the last attempt", {failed, asked, again}, report("coins", "t2", "ada"), "asked again", 60 * 24},
      {"the last attempt of all accounts", {asked, again}, report("coins", "t2", "ben"), "asked again", 60 * 24},
      {"a failure that the store corrects", {asked, failed}, report("coins", "t2", "ben"), "failed", 59},
      {"the account's own, also days later", {failed, cancelled}, report("coins", "t2", "ada"), "failed", 60 * 24 * 7},
      {"not what was cancelled long ago", {cancelled}, report("coins", "t2", "ada"), "none", 60},
      {"not another account's old failure", {failed}, report("coins", "t2", "ben"), "none", 60},
      {"not that, with the clock set back", {failed}, report("coins", "t2", "ben"), "none", -60},
      {"for whoever is there", {older}, report("coins", "t2", "ben"), "noted by an older client"},
      {"two without an id", {free}, report("gems", "", "ada"), "none"},
      {"the same without an id", {paid, free}, report("coins", "", "ada"), "free"},
      {"another product", {pending, asked}, report("gems", "t2", "ada"), "none"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    const auto ledger = Start();
    for (const LedgerEntry& entry : each.Entries) ledger->Create(entry);
    // The clock runs on from case to case, but Create stamps the entries with the present time, so
    // only this step makes them older.
    _clock->Advance(TimeSpan::FromMinutes(each.Minutes));
    EXPECT_EQ(ledger->Claim(each.Report).OfferId.value_or("none"), each.Found);
    // The first claim has put the transaction on the entry, or made an entry without an offer. The
    // new ledger finds that one by its transaction, so a repeated report does not use up another
    // attempt.
    EXPECT_EQ(Start()->Claim(each.Report).OfferId.value_or("none"), each.Found) << "and the next time";
    Put(kFile, "none");
  }
}

TEST_F(LedgerTest, KeepsAPendingPaymentAsLongAsTheStoreListsIt) {
  for (const char* each : {"coins", "gems"}) Start()->Create({.StoreProductId = each, .GameAccountId = "ada"});
  _clock->Advance(TimeSpan::FromDays(8));
  const auto ledger = Start();
  // Turns coins into a failed attempt, dated now, while gems stays pending.
  ledger->NoteListed({"gems"});
  // Exactly the time after which a failure no longer counts for another account.
  _clock->Advance(TimeSpan::FromHours(1));
  // The account in the result tells whether Claim took the existing entry, which keeps ada, or
  // made a new one for ben.
  const auto payer = [&](const char* product) {
    return ledger->Claim({.StoreProductId = product, .TransactionId = product, .GameAccountId = "ben"}).GameAccountId;
  };
  EXPECT_EQ(payer("coins"), "ben");
  EXPECT_EQ(payer("gems"), "ada");
  // Two entries have the product coins now, the failed one and ben's paid one. Neither is pending,
  // so the next load drops both.
  _clock->Advance(TimeSpan::FromDays(8));
  EXPECT_FALSE(Start()->Read("coins"));
}

TEST_F(LedgerTest, ForgetsTheEarlierAttemptsToBuyWhatWasSold) {
  const auto ledger = Start();
  const auto ask = [&](const char* intent, const char* product, const char* account) {
    ledger->Create({.StoreProductId = product, .IntentId = intent, .GameAccountId = account, .IsUnreported = true});
  };
  ask("a", "coins", "ben");
  ask("b", "gems", "ada");
  ask("c", "coins", "ada");
  ledger->Claim({.TransactionId = "t1", .IntentId = "c"});
  // Removes the sold purchase and then the unreported attempts at coins, so ben's goes too,
  // although another account made it.
  ledger->Delete({.StoreProductId = "coins", .TransactionId = "t1"});
  EXPECT_THAT(IntentsOf(*ledger), ElementsAre("b"));
}

TEST_F(LedgerTest, DropsWhatHasNotChangedForAWeek) {
  // Exactly a week is not yet too old, so nothing is dropped and the file is not written.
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
  // Dropping old entries at the load rewrites the file but does not count as a change.
  EXPECT_EQ(Json::Parse(TextOf(kFile))["revision"].As<int>(), 4);

  // The age must be greater than the lifespan, and without this step it would be 0 against 0.
  _clock->Advance(TimeSpan::FromSeconds(1));
  ledger->SetInactivePurchaseLifespan({});
  EXPECT_THAT(IntentsOf(*ledger), IsEmpty());
  EXPECT_EQ(TextOf(kFile), "none");
}

TEST_F(LedgerTest, LoadsWhatAnInterruptedOrDamagedWriteLeft) {
  const std::string half = FileOf({"b"}).substr(0, 60);
  // Only the three ids are required. Without a time, the entry counts as changed just now and is
  // not stale.
  const std::string undated =
      R"({"entries":[{"product_id":null,"store_product_id":null,"transaction_id":"a"}],"revision":1})";
  struct Case {
    std::string File;
    std::string Backup;
    std::vector<std::string> Intents;
    std::size_t Warnings = 0;
  };
  // A backup with entries replaces the file, which is then not even read, so a damaged file beside
  // it causes no warning. Empty files are passed over silently. In the last two rows the product
  // is called a, so that an entry accepted by mistake would show up as "absent".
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
    // The load leaves an empty backup where it is; the first successful save deletes it.
    EXPECT_EQ(TextOf(kBackup), "none") << name;
    EXPECT_EQ(IntentsOf(*Start()).size(), each.Intents.size() + 1) << name;
  }
}

TEST_F(LedgerTest, ReadsTheFileAgainAfterAFailure) {
  Put(kFile, FileOf({"a"}));
  auto ledger = Start();
  _platform.Files->Fail(ScriptedFiles::Action::Read, kFile);
  // The failure meets the read of a, which finds nothing. The read of b then loads the file but
  // looks for another id, so the result is empty although the ledger has recovered.
  EXPECT_THAT(IntentsOf(*ledger), IsEmpty());
  EXPECT_THAT(IntentsOf(*ledger), ElementsAre("intent a"));

  ledger = Start();
  _platform.Files->Fail(ScriptedFiles::Action::Read, kFile);
  ledger->Create({.TransactionId = "b", .IntentId = "new"});
  EXPECT_EQ(TextOf(kFile), FileOf({"a"}));
  // The first read here loads the file, adds the entry from memory behind its entries, and saves
  // both.
  EXPECT_THAT(IntentsOf(*ledger), ElementsAre("intent a", "new"));
  EXPECT_THAT(IntentsOf(*Start()), ElementsAre("intent a", "new"));
}

TEST_F(LedgerTest, KeepsInMemoryWhatCannotBeWritten) {
  Put(kFile, FileOf({"a"}));
  const auto ledger = Start();
  IntentsOf(*ledger);
  const LogLines warnings(LogLevel::Warn);
  _platform.Files->Fail(ScriptedFiles::Action::Write, kFile);
  ledger->Create({.TransactionId = "b", .IntentId = "unwritten"});
  EXPECT_THAT(IntentsOf(*ledger), ElementsAre("intent a", "unwritten"));
  EXPECT_EQ(TextOf(kFile), FileOf({"a"}));
  EXPECT_EQ(warnings().size(), 1u);

  // A save writes all entries and not just the change, so the one that failed before reaches the
  // disk too.
  ledger->Create({.TransactionId = "c", .IntentId = "next"});
  EXPECT_THAT(IntentsOf(*Start()), ElementsAre("intent a", "unwritten", "next"));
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
  // In the last case the backup counts until it is deleted, so the file's b never shows. A stop
  // after the file is replaced but before the backup is gone still gives Before.
  const Case cases[] = {
      {"the first purchase",
       "none",
       "none",
       [](ILedger& ledger) { ledger.Create({.TransactionId = "a", .IntentId = "new"}); },
       {},
       {"new"}},
      {"one of two purchases",
       FileOf({"a", "b"}),
       "none",
       [](ILedger& ledger) { ledger.Delete({.TransactionId = "a"}); },
       {"intent a", "intent b"},
       {"intent b"}},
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
      // With a backup, the load itself writes, so there it is left to run inside the change, where
      // the stops hit it too.
      if (each.Backup == "none") IntentsOf(*ledger);  // loads it, which then changes nothing
      const bool isKilled = IsKilledAfter(stops, [&] { each.Change(*ledger); });
      const std::vector<std::string> intents = IntentsOf(*Start());
      ASSERT_TRUE(intents == each.After || (isKilled && intents == each.Before))
          << each.Name << ", " << stops << " stops: " << testing::PrintToString(intents);
      if (!isKilled) break;
      ++(intents == each.Before ? lost : kept);
    }
    // Both outcomes must occur, or the stops have not reached from before the decisive write to
    // after it.
    EXPECT_GT(lost, 0) << each.Name;
    EXPECT_GT(kept, 0) << each.Name;
  }
}

}  // namespace
}  // namespace qs::payments
