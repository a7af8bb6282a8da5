/*
 * Lets downloads of asset bundles fail while the client starts, and checks that their features
 * work later in the same run, and how often the client asks again. Refuse answers with status 500
 * for as long as _isRefused is set, and a test ends the failure by clearing that flag. The last
 * test withdraws the bundles in the backend instead and counts the requests.
 */
#include <utility>

#include "engine/testing/net/scripted_backend.h"
#include "sandbox/backend/asset_bundles.h"
#include "sandbox/backend/tutorials.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

// What a failed download takes away comes back without a restart.
class LateBundles : public Journey {
 protected:
  // Failed downloads may log errors, which would fail a journey. They are taken here, before the
  // base class and its stage are destroyed.
  ~LateBundles() override { _stage.TakeErrors(); }

  // Refuses the bundle until the failure has passed.
  void Refuse(const std::string& bundle) {
    // The flag is read at each request, so clearing it is enough and the interceptor can stay. The
    // bundle's name is copied because the lambda outlives this call. Names are given with a
    // leading slash, so that a longer name with the same ending does not match.
    GetBackend().Intercept([this, bundle](const SentRequest& request, const auto& serve) {
      return _isRefused && request.Path.ends_with(bundle) ? ScriptedAnswer{.Status = 500} : serve();
    });
  }
  void ExpectBanner(const std::string& bundle, const std::string& element, const std::string& words) {
    Refuse(bundle);
    StartToLobby();
    _isRefused = false;
    // The client asks every 30 seconds, as the last test shows, so a minute leaves room for a
    // successful attempt before the banner is announced.
    _stage.Wait(60);
    const JsonObject target{{"type", "game_ui"}, {"ui_element", element}};
    Announce({{"event", "show_crm"},
              {"offer_id", "banner"},
              {"priority", 1},
              {"location", "general"},
              {"expiry_in", 10800},
              {"delivery_method", JsonObject{{"type", "in_lobby_direct_special_offer_banner"}, {"target", target}}}});
    WaitForWords(words, 10);
  }

  bool _isRefused = true;
};

TEST_F(LateBundles, OffersDialADealAfterAFailedDownload) {
  ExpectBanner("/dialadeal", "non_incremental_dial_a_deal", "Dial a deal");
}

TEST_F(LateBundles, OffersGoldenCasesAfterAFailedDownload) {
  ExpectBanner("/goldencases", "reward_chase", "Golden cases");
}

TEST_F(LateBundles, WelcomesANewPlayerAfterAFailedDownload) {
  GetFeature<Tutorials>().OfferFirstTimeExperience();
  Refuse("/ftue_next_gen");
  Start();
  _stage.WaitForLobby();
  _stage.Wait(5);
  // The bundle can arrive from now on, while the player is in a game. The welcome and its coins
  // must not come before he is back in the lobby.
  _isRefused = false;
  const std::int64_t coins = GetPlayer().Balance("coins");
  OpenGameByTaps(1);
  _stage.Wait(10);
  EXPECT_EQ(GetPlayer().Balance("coins"), coins) << "the welcome's coins, which nobody has named";
  TapHomeInGame();
  WaitForWords("Welcome to Quellstar!", 60);
}

// Each run of the client asks by itself, so the attempts of the former one must end.
TEST_F(LateBundles, AsksForEachOnlyOnceAtATimeAfterRestarts) {
  auto& bundles = GetFeature<AssetBundles>();
  const std::pair<const char*, const char*> missing[] = {
      {"dialadeal", "dialadeal"}, {"goldencases", "goldencases"}, {"ftue", "ftue_next_gen"}};
  for (const auto& [group, bundle] : missing) bundles.Withdraw(group, bundle);
  GetFeature<Tutorials>().OfferFirstTimeExperience();
  Start();
  // Two restarts make three runs. If the attempts of the former runs went on, the counts below
  // would be up to three times as high.
  for (int restarts = 0; restarts < 2; ++restarts) {
    _stage.WaitForLobby();
    _stage.Wait(5);
    _stage.Restart();
    _stage.Wait(1);
  }
  _stage.WaitForLobby();
  for (const auto& [group, bundle] : missing) {
    const int before = bundles.Requests(group, bundle);
    // Starts the measurement at a request. With one at 0 and one at 30 seconds, the 40 seconds
    // after it end before the third at 60, so the difference is 2. A window begun at a random
    // moment could hold one or two.
    _stage.WaitUntil([&] { return bundles.Requests(group, bundle) > before; }, 40);
    _stage.Wait(40);
    EXPECT_EQ(bundles.Requests(group, bundle) - before, 2) << bundle << ": one every 30 seconds";
  }
}

}  // namespace
}  // namespace qs::sandbox
