/*
 * Checks the loading of a game from the request for a session to the end of the provider's own
 * loader. The HTTP client answers at once with a prepared text, and a scripted provider then plays
 * its steps, which lets a test pause, fail or cancel a load at a chosen point. The fixture
 * registers one unpacked game, so a test can tell from its folder whether a load cleaned up after
 * itself. Files are deleted once the provider's loader has started and then fails or is cancelled,
 * and not for earlier errors.
 */
#include <gmock/gmock.h>

#include "client/core/assets/cache/cache_entry.h"
#include "client/features/slots/player/slots_assets_configuration_model.h"
#include "client/features/slots/player/test/player_stage.h"
#include "client/features/slots/player/testing/scripted_loader.h"
#include "engine/testing/device/scripted_files.h"

namespace qs::slots {
namespace {

using testing::ElementsAre;
using testing::FloatEq;
using testing::Pair;

class LoaderTest : public testing::Test {
 protected:
  using L = ScriptedLoader;

  LoaderTest() {
    loader.SetProviderLoader(ProviderEnum::Tolvar, provider);
    // Makes the folder part of the open game's required assets, which are what a failed load
    // deletes.
    stage.Get<ISlotsAssetsConfigurationWriteModel>().AddAsset(
        std::make_shared<assets::CacheEntry>("http://cdn/alpha.zip"), unpacked, false);
    files.Write(unpacked + "/reels", "x");
  }

  Task<> Load(CancellationToken cancellation = {}) {
    return loader.Load(
        game, [this](std::shared_ptr<ILoadGameResponse> loaded) { response = loaded; },
        [this](float value) { progress.push_back(value); }, cancellation);
  }
  // Returns the message instead of throwing. A load that is still running also gives "no error".
  static std::string ErrorOf(const Task<>& load) {
    load.Ignore();
    return load.IsFailed() ? MessageOf(load.Failure()) : "no error";
  }
  // Keeps the order of the parameters, which the expectations check as well.
  std::vector<std::pair<std::string, std::string>> Query() const {
    std::vector<std::pair<std::string, std::string>> query;
    for (const auto& [name, value] : *stage.Http->Sent->QueryParameters()) query.emplace_back(name, value);
    return query;
  }

  PlayerStage stage;
  ScriptedFiles& files = *stage.Platform().Files;
  IUnifiedGameLoader& loader = stage.Get<IUnifiedGameLoader>();
  const std::shared_ptr<ScriptedLoader> provider = Make<ScriptedLoader>();
  const std::string unpacked = stage.Platform().Root / "unpacked/alpha";
  // The two ids differ so that a mix-up shows: SetGameId goes into the request's path, while
  // GameId reaches the provider's loader unchanged.
  GameLoadData game{.ProviderType = ProviderEnum::Tolvar, .GameId = 42, .SetGameId = 7};
  std::shared_ptr<ILoadGameResponse> response;
  std::vector<float> progress;
};

TEST_F(LoaderTest, OpensASessionAndThenRunsTheProvidersLoader) {
  stage.Http->Answer = LoadResponseJson(R"("game_session_id": "gs1", "requires_app_bottom_bar": true,
      "tolvar_provider": {"required_assets": [{"url": "u", "file_signature": "ab"}]},
      "dovrel_provider": {"version": "3"})");
  provider->Script = {L::CreatePlayer(), L::Report(0.5f), L::Wait(), L::Report(1)};
  CancellationSource cancellation;
  // The client answers immediately, so this call runs as far as the script's Wait before it
  // returns.
  const Task<> load = Load(cancellation.Token());

  EXPECT_EQ(stage.Http->Sent->Method + " " + stage.Http->Sent->Url, "POST http://host/api/games/load/7");
  EXPECT_THAT(Query(), ElementsAre(Pair("api_token", "secret")));
  EXPECT_FALSE(stage.Http->Sent->HasBody());
  EXPECT_EQ(stage.Http->Token, cancellation.Token());
  // The same object, not a copy: the caller and the provider's loader share one response.
  ASSERT_EQ(provider->Calls.at(0).Response, response);
  EXPECT_EQ(provider->Calls[0].Data.GameId, 42);
  EXPECT_EQ(response->GameSessionId, "gs1");
  EXPECT_EQ(response->TolvarProvider->RequiredAssets.at(0)->FileSignature, "ab");
  EXPECT_EQ(response->DovrelProvider->VarVersion, "3");
  // The account's level is 7, so the window ends at 500.
  EXPECT_EQ(stage.Player().BetConfiguration()->MaxBet(), 500);
  EXPECT_NE(stage.Player().TryGetSlotBottomBar(), nullptr);
  EXPECT_FALSE(load.IsDone());

  provider->Resume();
  EXPECT_TRUE(load.IsDone() && !load.IsFailed());
  // The loader itself reports up to 0.2 once the session is open. The provider's progress fills
  // the rest as 0.2 + 0.8 * p, so its 0.5 arrives as 0.6.
  EXPECT_THAT(progress, ElementsAre(0, 0, FloatEq(0.2f), FloatEq(0.6f), FloatEq(1)));
  EXPECT_TRUE(files.Exists(unpacked));
}

// An empty override counts as none. Both callbacks are left empty here, which a load accepts.
TEST_F(LoaderTest, SendsAnAssetOverrideOnlyIfThereIsOne) {
  game.OverrideTolvarGameAssetId = "pack9";
  loader.Load(game, {}, {}, {}).Result();
  EXPECT_THAT(Query(), ElementsAre(Pair("tolvar_game_asset", "pack9"), Pair("api_token", "secret")));
  game.OverrideTolvarGameAssetId = "";
  loader.Load(game, {}, {}, {}).Result();
  EXPECT_THAT(Query(), ElementsAre(Pair("api_token", "secret")));
}

TEST_F(LoaderTest, AFailureBeforeTheProvidersLoaderDeletesNothing) {
  stage.Http->Answer = "<html>";
  EXPECT_THROW(Load().Result(), JsonException);
  EXPECT_EQ(response, nullptr);

  // The single level does not count as a usable rung, so the bets cannot be built.
  stage.Http->Answer = "{" + kRestrictionsJson + R"(, "bet_levels": [{"bet_value": 100}]})";
  EXPECT_EQ(ErrorOf(Load()), "There should be at least one bet level!");

  // Reset so that the check below proves that this third load delivered its response.
  response = nullptr;
  game.ProviderType = ProviderEnum::Dovrel;
  // The answer still holds the unusable ladder, yet the unknown provider is the error. The
  // provider's loader is therefore looked up before the bets are built, but after the response has
  // been handed out.
  EXPECT_EQ(ErrorOf(Load()), "Unknown provider");
  EXPECT_NE(response, nullptr);
  EXPECT_FLOAT_EQ(progress.back(), 0.2f);

  EXPECT_TRUE(provider->Calls.empty());
  EXPECT_TRUE(files.Exists(unpacked));
}

TEST_F(LoaderTest, AFailedProviderLeavesItsPlayerButNotItsFiles) {
  provider->Script = {L::CreatePlayer(), L::Fail(ScriptedFatalException(3, "no reels"))};
  EXPECT_THROW(Load().Result(), ScriptedFatalException);
  // The player created before the error stays set, so a caller has to deal with it after a failed
  // load.
  EXPECT_NE(stage.Player().BetConfiguration(), nullptr);
  EXPECT_FALSE(files.Exists(unpacked));
}

TEST_F(LoaderTest, ACancelledLoadDeletesTheGamesFiles) {
  provider->Script = {L::Wait(), L::CreatePlayer()};
  CancellationSource cancellation;
  const Task<> load = Load(cancellation.Token());
  EXPECT_TRUE(provider->IsWaiting());
  cancellation.Cancel();
  // Cancelling takes effect inside Cancel, so the load is already over here. The script never gets
  // to its second step, and no player exists.
  EXPECT_TRUE(load.IsCancelled());
  EXPECT_FALSE(provider->IsWaiting() || provider->Player || files.Exists(unpacked));
}

TEST_F(LoaderTest, AFailedCleanUpDoesNotHideTheLoadersError) {
  provider->Script = {L::Fail(TimeoutException("too slow"))};
  // The deletion fails as well, so two errors compete, and the caller must get the first one.
  files.Fail(ScriptedFiles::Action::Delete, "alpha");
  EXPECT_EQ(ErrorOf(Load()), "too slow");
  EXPECT_TRUE(files.Exists(unpacked));
}

TEST_F(LoaderTest, AnnouncesEachRecoveryOnce) {
  std::vector<std::string> heard;
  loader.RecoveryStarted += [&] { heard.push_back("started"); };
  loader.RecoveryFinished += [&](const RecoveryResult& result) {
    heard.push_back(result.IsSuccessful ? "done" : MessageOf(result.Exception));
  };
  // The fixture has already registered a loader for this provider, and a second registration is
  // refused, even with the same object.
  EXPECT_THROW(loader.SetProviderLoader(ProviderEnum::Tolvar, provider), ArgumentException);

  provider->Script = {L::StartRecovery(), L::FinishRecovery()};
  Load().Result();
  provider->Script[1] = L::FinishRecovery(RecoveryResult::GetFailedResult(std::make_exception_ptr(Exception("lost"))));
  // The second load uses the same provider object. If a load left its handlers behind, "started"
  // would be heard twice here.
  Load().Result();
  EXPECT_THAT(heard, ElementsAre("started", "done", "started", "lost"));
}

}  // namespace
}  // namespace qs::slots
