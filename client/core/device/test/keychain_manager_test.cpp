#include "client/core/device/impl/keychain_manager.h"

#include <gmock/gmock.h>

#include <map>

#include "engine/testing/device/fake_platform.h"

namespace qs::device {
namespace {

using testing::ElementsAre;
using testing::Pair;

struct WorkingKeychain final : NativeKeychain {
  std::string TeamId() override { return Team; }
  void SetAccessGroup(const std::string& group) override { Group = group; }
  std::string Get(const std::string& key) override { return Entries.contains(key) ? Entries.at(key) : ""; }
  void Insert(const std::string& value, const std::string& key) override { Entries.emplace(key, value); }
  void Reset(const std::string& key) override { Entries.erase(key); }

  std::string Team;
  std::string Group;
  std::map<std::string, std::string> Entries;  // Insert does not overwrite an entry
};

class KeychainManagerTest : public testing::Test {
 protected:
  const FakePlatform platform;
  const std::shared_ptr<WorkingKeychain> keychain = std::make_shared<WorkingKeychain>();
};

TEST_F(KeychainManagerTest, KeepsATokenForEachEnvironment) {
  KeychainManager staging("Staging", keychain);
  KeychainManager production("production", keychain);
  staging.SetApiToken("first");
  staging.SetApiToken("second");
  production.SetApiToken("third");
  EXPECT_THAT(keychain->Entries,
              ElementsAre(Pair("Staging_api_token", "second"), Pair("production_api_token", "third")));
  staging.SetApiToken(std::nullopt);
  EXPECT_EQ(staging.ApiToken(), "");
  EXPECT_EQ(production.ApiToken(), "third");

  staging.InsertStringWithKey("kept", "other");
  staging.ResetApiTokenForAllEnvironments();
  EXPECT_THAT(keychain->Entries, ElementsAre(Pair("other", "kept")));
}

TEST_F(KeychainManagerTest, BelongsToTheFirstTeamThatIsNamed) {
  EXPECT_EQ(KeychainManager("UAT", keychain).TeamId(), KeychainManager::kDefaultTeamId);
  keychain->Team = "REPORTED";
  KeychainManager manager("UAT", keychain);
  EXPECT_EQ(keychain->Group, "REPORTED.com.quellstar.client");
  manager.SetTeamId("FIRST");
  manager.SetTeamId("SECOND");
  EXPECT_EQ(manager.TeamId(), "FIRST");
}

}  // namespace
}  // namespace qs::device
