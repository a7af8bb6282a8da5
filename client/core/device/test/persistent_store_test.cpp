/*
 * Exercises a store that keeps strings, integers and reals as one JSON document under a
 * preferences key. Tests plant or inspect the raw text through the fake platform, and load it
 * through the factory, which returns the same store for a name, or through
 * PersistentStore::Create, which reads the document again. Edits stay in the store's maps until
 * Commit writes them. Later tests repeat the round trip with a cipher key, with a keychain, and
 * over a preferences file whose writes are cut off by a kill.
 */
#include "client/core/device/persistent_store.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "client/core/device/file_manager_factory.h"
#include "client/core/device/impl/persistent_store.h"
#include "client/core/device/keychain_manager.h"
#include "engine/device/preferences_file.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/device/kill.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/scripted_files.h"

namespace qs::device {
namespace {

// Compared character by character with what a store without entries writes, so spacing and the
// order of the members matter.
constexpr const char* kEmpty = R"({"Version": "1.0", "Data": {"Strings": [], "Numbers": [], "Reals": []}})";
// The preferences key used when a store is opened with an empty name.
constexpr const char* kDefaultKey = "Orvane.Kernwell.Infrastructure.FileManagement.Impl.PersistentStore";

class PersistentStoreTest : public testing::Test {
 protected:
  // Opening has to come first: CreatePersistentStore throws KeyNotFoundException for a name that
  // was not opened before.
  static std::shared_ptr<IPersistentStore> Open(const std::string& name = {}) {
    FileManagerFactory::OpenSettingStore(name);
    return FileManagerFactory::CreatePersistentStore(name);
  }
  // Loads the store as the next process would.
  static std::shared_ptr<IPersistentStore> Reopen(const std::string& name) { return PersistentStore::Create(name, {}); }

  // Goes straight to the preferences, past any open store, so a test sees what was written and not
  // what the store holds in memory.
  std::string Stored(const std::string& key) const { return platform.Preferences->GetText(key); }
  void Store(const std::string& key, const std::string& text) const { platform.Preferences->SetText(key, text); }

  FakePlatform platform;
};

TEST_F(PersistentStoreTest, WritesTheDocumentThatInstalledClientsHave) {
  EXPECT_FALSE(PersistentStore::IsPresent());
  const auto store = Open();
  // Opening alone writes the empty document, and that is what turns IsPresent from false to true;
  // no Commit has run yet.
  EXPECT_EQ(Stored(kDefaultKey), kEmpty);
  EXPECT_TRUE(PersistentStore::IsPresent());

  store->Numbers["UniqueSessionCount"] = 3;
  store->Numbers["SlotsPlayCount"] = 12;
  store->Strings["Name"] = "a \"b\"\n\x01";
  store->Strings["Absent"] = std::nullopt;
  store->Reals["Name"] = 0.5;
  store->Commit();
  // Entries are sorted by key, not by insertion: SlotsPlayCount comes before UniqueSessionCount
  // although it was added later. An absent string is written as null, and Name can be both a
  // string and a real because each kind has its own keys.
  EXPECT_EQ(Stored(kDefaultKey),
            R"({"Version": "1.0", "Data": {"Strings": [{"Key": "Absent", "Value": null}, )"
            R"({"Key": "Name", "Value": "a \"b\"\n\u0001"}], "Numbers": [{"Key": "SlotsPlayCount", "Value": 12}, )"
            R"({"Key": "UniqueSessionCount", "Value": 3}], "Reals": [{"Key": "Name", "Value": 0.5}]}})");
}

TEST_F(PersistentStoreTest, ReadsBackWhatItWrote) {
  const auto store = Open("Own");
  store->Strings = {{"Same", "text \x01 \\ \t ü"}, {"Absent", std::nullopt}};
  // The largest 64-bit integer has no exact double, so it would come back changed if integers were
  // parsed as reals.
  store->Numbers = {{"Same", std::numeric_limits<std::int64_t>::max()},
                    {"Least", std::numeric_limits<std::int64_t>::min()}};
  // 0.1 needs enough digits to return to the same bits, 7 must stay a real without a fraction, and
  // 5e-324 is the smallest positive double.
  store->Reals = {{"Same", 0.1}, {"Whole", 7}, {"Tiny", 5e-324}};
  store->Commit();
  // Never committed, so the reloaded store must hold two numbers while this one holds three.
  store->Numbers["Uncommitted"] = 1;

  const auto next = Reopen("Own");
  EXPECT_EQ(next->Strings, store->Strings);
  EXPECT_EQ(next->Numbers.size(), 2u);
  EXPECT_EQ(next->Numbers["Same"], std::numeric_limits<std::int64_t>::max());
  EXPECT_EQ(next->Reals, store->Reals);

  // NaN is unequal to itself and would break the map comparison above, so it is checked on its
  // own.
  store->Reals["Same"] = std::nan("");
  store->Commit();
  EXPECT_TRUE(std::isnan(Reopen("Own")->Reals["Same"]));
}

TEST_F(PersistentStoreTest, ReadsControlCharactersThatOlderClientsWroteRaw) {
  // Strict JSON forbids a raw control character inside a string, yet it must be read. The real is
  // written as a plain 2, without a fraction.
  Store("Old",
        "{\"Version\": \"1.0\", \"Data\": {\"Strings\": [{\"Key\": \"a\", \"Value\": \"\x02\"}], \"Numbers\": [], "
        "\"Reals\": [{\"Key\": \"b\", \"Value\": 2}]}}");
  EXPECT_EQ(Open("Old")->Strings["a"], "\x02");
  EXPECT_EQ(Open("Old")->Reals["b"], 2);
}

TEST_F(PersistentStoreTest, StartsEmptyFromWhatItCannotReadAndPutsThatAside) {
  const std::string document =
      R"({"Version": "1.0", "Data": {"Strings": [{"Key": "a", "Value": "b"}], "Numbers": [], "Reals": []}})";
  // These three are valid JSON in the wrong shape: a missing section, a repeated key, and text
  // where an integer belongs.
  std::vector<std::string> damaged{
      R"({"Version": "1.0", "Data": {"Strings": [], "Numbers": []}})",
      R"({"Version": "1.0", "Data": {"Strings": [{"Key": "a", "Value": "1"}, {"Key": "a", "Value": "2"}], "Numbers": [], "Reals": []}})",
      R"({"Version": "1.0", "Data": {"Strings": [], "Numbers": [{"Key": "a", "Value": "x"}], "Reals": []}})",
  };
  // Adds each proper prefix, as a write cut short would leave it. The empty text and the whole,
  // readable document are left out.
  for (std::size_t length = 1; length < document.size(); ++length) damaged.push_back(document.substr(0, length));
  for (const std::string& text : damaged) {
    Store("Damaged", text);
    // Without this, errors logged for earlier texts would add to the single one expected below.
    platform.Log->Clear();
    const auto store = Reopen("Damaged");
    EXPECT_TRUE(store->Strings.empty()) << text;
    EXPECT_EQ(Stored("Damaged"), kEmpty) << text;
    EXPECT_EQ(Stored("Damaged.unread"), text);
    EXPECT_EQ(platform.Log->Texts(LogKind::Error).size(), 1u) << text;
  }
}

TEST_F(PersistentStoreTest, LeavesAnotherVersionUntilTheFirstCommitAndPutsItAside) {
  // Data is not even an object here, yet no error is logged: a different version is not treated as
  // damage.
  const std::string newer = R"({"Version": "2.0", "Data": "anything"})";
  Store("Newer", newer);
  const auto store = Open("Newer");
  EXPECT_TRUE(store->Strings.empty());
  EXPECT_EQ(Stored("Newer"), newer);
  EXPECT_TRUE(platform.Log->Messages().empty());
  store->Commit();
  // What is still there after this call had been saved by the commit, both the new document and
  // the old one set aside.
  platform.Preferences->LoseUnsaved();
  EXPECT_EQ(Stored("Newer"), kEmpty);
  EXPECT_EQ(Stored("Newer.unread"), newer);
}

TEST_F(PersistentStoreTest, KeepsOneStoreANameWhoeverOpensIt) {
  const auto fetch = [](const std::string& name) { return FileManagerFactory::CreatePersistentStore(name); };
  EXPECT_THROW(fetch("Never"), KeyNotFoundException);
  try {
    fetch("");
    FAIL();
  } catch (const KeyNotFoundException& failure) {
    EXPECT_EQ(failure.Message(), "No default store present");
  }

  const auto store = Open("One");
  // The store opened first stays in charge, and the key given here is ignored: the commit below
  // still writes plain text.
  FileManagerFactory::OpenSettingStore("One", {.Key = "another", .Iv = std::string(16, 'i')});
  EXPECT_EQ(fetch("One"), store);
  store->Commit();
  EXPECT_EQ(Stored("One"), kEmpty);
}

TEST_F(PersistentStoreTest, WipesTheOpenStoresOnly) {
  const std::string document =
      R"({"Version": "1.0", "Data": {"Strings": [], "Numbers": [{"Key": "a", "Value": 1}], "Reals": []}})";
  // All three names hold a document, but Closed is never opened, so the wipe must leave it alone.
  for (const char* name : {kDefaultKey, "Open", "Closed"}) Store(name, document);
  EXPECT_EQ(Open()->Numbers["a"], 1);
  EXPECT_EQ(Open("Open")->Numbers["a"], 1);
  FileManagerFactory::WipeAllPersistentData();
  EXPECT_EQ(Stored(kDefaultKey), kEmpty);
  EXPECT_EQ(Stored("Open"), kEmpty);
  EXPECT_EQ(Stored("Closed"), document);
}

TEST_F(PersistentStoreTest, EnciphersADocumentWithAKey) {
  const StoreProtection protection{.Key = "secret", .Iv = std::string(16, 'i')};
  const auto store = PersistentStore::Create("Secret", protection);
  store->Strings["a"] = "visible?";
  store->Commit();
  // Every plain document contains this word, so its absence shows that the text was enciphered.
  EXPECT_EQ(Stored("Secret").find("Version"), std::string::npos);
  EXPECT_EQ(PersistentStore::Create("Secret", protection)->Strings["a"], "visible?");

  // Copied before the load with the wrong key, because that load moves the text it cannot read to
  // Secret.unread.
  const std::string stored = Stored("Secret");
  EXPECT_TRUE(PersistentStore::Create("Secret", {.Key = "wrong", .Iv = std::string(16, 'i')})->Strings.empty());
  EXPECT_EQ(Stored("Secret.unread"), stored);
}

// Keeps its texts in a map. Inserting appends to what is there, so a caller that wants to replace
// a text must reset the key first.
class FakeKeychain final : public IKeychainManager {
 public:
  std::map<std::string, std::string> Texts;
  std::string ApiToken() override { return {}; }
  void SetApiToken(const std::optional<std::string>&) override {}
  std::string GetStringWithKey(const std::string& key) override { return Texts[key]; }
  void InsertStringWithKey(const std::string& value, const std::string& key) override { Texts[key] += value; }
  void ResetKeychain(const std::string& key) override { Texts.erase(key); }
};

TEST_F(PersistentStoreTest, MovesIntoAKeychainThatItIsGiven) {
  // A store in a keychain needs a name; the empty one is refused.
  EXPECT_THROW(PersistentStore("", {.Keychain = std::make_shared<FakeKeychain>()}), ArgumentException);

  Open("Moving")->Numbers["a"] = 1;
  Open("Moving")->Commit();
  const auto keychain = std::make_shared<FakeKeychain>();
  const auto store = PersistentStore::Create("Moving", {.Keychain = keychain});
  // The keychain is still empty, so this value was taken over from the preferences.
  EXPECT_EQ(store->Numbers["a"], 1);
  store->Numbers["a"] = 2;
  store->Commit();
  // With the appending fake, a second commit without a reset would leave two documents joined
  // together, which the last load could not read.
  store->Commit();
  EXPECT_EQ(Reopen("Moving")->Numbers["a"], 1);
  EXPECT_EQ(PersistentStore::Create("Moving", {.Keychain = keychain})->Numbers["a"], 2);
}

TEST_F(PersistentStoreTest, SurvivesAKillAtEverySystemCallOfACommit) {
  // Each start builds new preferences over the same file, so only what reached the file carries
  // over.
  const auto startProcess = [&] {
    qs::Platform::Use<IPreferences>(
        std::make_shared<PreferencesFile>(platform.Files, platform.Root / "preferences.json"));
    return Reopen("Killed");
  };
  auto store = startProcess();
  store->Strings["Old"] = "kept";
  store->Commit();

  int lost = 0;
  int kept = 0;
  // The kill comes one system call later in each round, until a commit finishes before its kill is
  // due and the loop ends.
  for (int stops = 0;; ++stops) {
    // The increment is postfix: with a count of 4, before is 4 and the commit tries to write 5.
    const std::int64_t before = store->Numbers["Count"]++;
    const bool isKilled = IsKilledAfter(stops, [&] { store->Commit(); });
    store = startProcess();
    const std::int64_t after = store->Numbers["Count"];
    ASSERT_EQ(store->Strings["Old"], "kept") << stops;
    // A killed commit may leave the old count or the new one, but a finished one must leave the
    // new.
    ASSERT_TRUE(after == before + 1 || (isKilled && after == before)) << stops;
    if (!isKilled) break;
    ++(after == before ? lost : kept);
  }
  // Some kills must have come before the commit took effect, and some after.
  EXPECT_GT(lost, 0);
  EXPECT_GT(kept, 0);
}

}  // namespace
}  // namespace qs::device
