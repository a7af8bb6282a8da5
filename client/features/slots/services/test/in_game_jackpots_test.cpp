/*
 * Runs the client on a test stage against scripted jackpot answers and checks two users of that
 * data: the storage that gives the jackpot tiers for a bet, and the ticker of the top-tier
 * jackpot. The fixture sets its bindings and answers in the constructor, before a test starts the
 * client with StartToLobby. Each test then picks a game id, which selects the template of the
 * catalogue that applies.
 */
#include <gmock/gmock.h>

#include "api/init/records.h"
#include "client/boot/testing/client_stage.h"
#include "client/features/jackpots/jackpots_model.h"
#include "client/features/jackpots/ticker_update_configuration.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"
#include "client/features/slots/catalogue/testing/empty_game_model.h"
#include "client/features/slots/services/impl/in_game_jackpots_storage.h"
#include "client/features/slots/services/ui/bolt_on_jackpot_ticker_presenter.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "client/features/slots/unified_player.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::jackpots {
class TopTierJackpotModel;
}

namespace qs::slots {
namespace {

using testing::ElementsAre;

// Game 1 has two brackets. Game 2 has a single jackpot. Game 3 has the top-tier jackpot.
constexpr const char* kJackpotCatalogue = R"({
  "settings": {"update_interval": 100, "initial_amount_percents": 50},
  "websockets": {"channels": {"user": "player", "client": "all"}},
  "templates": [
    {"id": 1, "games": [{"game_id": 1}], "brackets": [
        {"position": 0, "wager_from": 0, "wager_to": 999,
         "jackpot_tiers": [{"position": 0, "type": "wap"}, {"position": 1, "type": "sap"}]},
        {"position": 1, "wager_from": 1000, "wager_to": 9999, "jackpot_tiers": [{"type": "fixed"}]}]},
    {"id": 2, "jackpot_template_type": "single", "games": [{"game_id": 2}], "brackets": [{"jackpot_tiers": [{}]}]},
    {"id": 3, "games": [{"game_id": 3}], "brackets": [{"jackpot_tiers": [{"type": "wap"}]}],
     "win_requirements": [{"type": "zarnel_tier", "relational_operator": ">=", "zarnel_tier_id": 5}]}]})";
// The ticker starts at half of a value, as the settings give 50 initial percents: template 3 with
// 2,000,000 starts at 1,000,000. Template 2 has no values.
constexpr const char* kJackpotValues = R"({"jackpots": [], "jackpot_values": [
    {"template_id": 1, "brackets": [{"instances": [{"tier_position": 0, "value": 8000}, {"tier_position": 1, "value": 70}]}]},
    {"template_id": 3, "brackets": [{"instances": [{"value": 2000000}]}]}]})";

struct EveryGame final : Object, EmptyGameModel {
  // Gives a tile for every id, so the presenter's lookup of the open game succeeds without a games
  // catalogue.
  Game GetGame(int gameId) const override {
    const auto game = std::make_shared<api::init::GameTileConfiguration>();
    game->GameId = gameId;
    return game;
  }
};

class InGameJackpotsTest : public testing::Test {
 protected:
  struct Track final : Object, rewards::FakeTierRewardsModel {};

  InGameJackpotsTest() {
    _stage.Container().Bind<EveryGame>().As<IGameModel>().OnlyInto<BoltOnJackpotTickerPresenter>();
    _stage.Container().Instance(_track).As<rewards::ITierRewardsModel>().OnlyInto<jackpots::TopTierJackpotModel>();
    _stage.Backend().Answer("GET /api/jackpots", {.Body = kJackpotCatalogue});
    _stage.Backend().Answer("GET /api/jackpots/updates", {.Body = kJackpotValues});
  }

  jackpots::IJackpotsModel& Jackpots() { return _stage.Get<jackpots::IJackpotsModel>(); }

  // Starts the client for a player of the highest reward tier, and shows the ticker.
  BoltOnJackpotTickerView& OpenTicker(int gameId) {
    // The presenter takes its session by injection when it is constructed, so the fake must be
    // bound before CreatePresenter below.
    _stage.Container()
        .Instance(std::make_shared<FakeGameSession>(gameId))
        .As<ICurrentGameSession>()
        .OnlyInto<BoltOnJackpotTickerPresenter>();
    _stage.StartToLobby();
    // Template 3 asks for a tier id >= 5, which 6 meets.
    const auto tier = std::make_shared<rewards::RewardTier>(rewards::RewardTier{.Id = 6});
    _track->LastTier.Set(tier);
    _track->ShownTier.Set(tier);
    auto& view = _stage.Open<BoltOnJackpotTickerView>();
    // Initialize looks up the jackpot and sets the first visibility, so a test may check the view
    // as soon as it has the reference.
    _stage.Get<views::PresenterBinder>().CreatePresenter(view)->Initialize();
    return view;
  }

  // Declared before the stage and therefore destroyed after it.
  const std::shared_ptr<Track> _track = Make<Track>();
  app::ClientStage _stage;
};

TEST_F(InGameJackpotsTest, HasNoTiersWithoutAGameOrForASingleJackpot) {
  _stage.StartToLobby();
  auto& reader = _stage.Get<IInGameJackpotsStorageReader>();
  // Here -1 means that no game is set at all. It must come first, because the rounds share one
  // storage and a game stays set. Game 2 has a template of the single type, and 99 is in no
  // template.
  for (const int gameId : {-1, 2, 99}) {
    if (gameId != -1) _stage.Get<IInGameJackpotsStorage>().SetGameId(gameId);
    EXPECT_FALSE(reader.TryGetTiers(100) || reader.TryGetTiersTypeNames(100) || reader.AreJackpotsSame(100, 100))
        << gameId;
  }
}

TEST_F(InGameJackpotsTest, GivesTheTiersOfTheBet) {
  _stage.StartToLobby();
  auto& storage = _stage.Get<InGameJackpotsStorage>();
  std::vector<std::int64_t> announced;
  storage.JackpotValuesChanged += [&](const std::vector<std::int64_t>& values) { announced = values; };
  storage.SetGameId(1);
  // The first values must have been taken in before the answer changes, since the sap tier is
  // later expected at 70, its value before 75.
  _stage.Wait(1);
  _stage.Backend().Answer("GET /api/jackpots/updates", {.Body = R"({"jackpots": [], "jackpot_values": [
      {"template_id": 1, "brackets": [{"instances": [{"value": 9000}, {"tier_position": 1, "value": 75}]}]}]})"});
  // The update interval is 100, so the limit has to be longer than that for the second answer to
  // arrive.
  _stage.WaitUntil([&] { return storage.TryGetTiers(100)->CurrentValues[0] == 9000; }, 200);
  // Lets more than 4 of the 100 seconds pass, so that the running wap value lies strictly between
  // 4000 and 9000.
  _stage.WaitUntil([&] { return Jackpots().UpdateConfiguration().SecondsLeftToUpdate().TotalSeconds() < 96; }, 60);

  const auto tiers = storage.TryGetTiers(100).value();
  EXPECT_THAT(tiers.Intervals, ElementsAre(35, 3));
  EXPECT_THAT(tiers.TickerValues, ElementsAre(testing::AllOf(testing::Gt(4000), testing::Lt(9000)), 70))
      << "a sap tier shows its previous value";
  EXPECT_THAT(tiers.CurrentValues, ElementsAre(9000, 75));
  EXPECT_EQ(announced, tiers.CurrentValues);
  EXPECT_THAT(storage.TryGetTiersTypeNames(100).value(), ElementsAre("WAP", "SAP"));
  EXPECT_THAT(storage.TryGetTiersTypeNames(1000).value(), ElementsAre("FIXED"));
  // A bracket includes its upper end: 999 still belongs to the bracket from 0, and 1000 begins the
  // next one.
  EXPECT_TRUE(storage.AreJackpotsSame(100, 999));
  EXPECT_FALSE(storage.AreJackpotsSame(999, 1000));
}

TEST_F(InGameJackpotsTest, TicksTheTopTierJackpotWhileTheRulesAreClosed) {
  auto& view = OpenTicker(3);
  _stage.Step();
  // One step after the start the value is still close to 1,000,000. After 60 of the 100 seconds it
  // is near 1,600,000, and the second pattern leaves room on both sides of that.
  EXPECT_THAT(_stage.TextOf(view.TickerValue), testing::MatchesRegex("1,0..,..."));
  _stage.Wait(60);
  EXPECT_THAT(_stage.TextOf(view.TickerValue), testing::MatchesRegex("1,[56]..,..."));

  // Opening comes first, so that the second round proves that the view returns after it was
  // hidden.
  for (const bool areRulesShown : {true, false}) {
    _stage.Get<IUnifiedPlayer>().GameRulesToggled(areRulesShown);
    EXPECT_EQ(view.Owner().IsActive(), !areRulesShown);
  }
}

TEST_F(InGameJackpotsTest, NeverShowsTheTickerInAnotherGame) {
  auto& view = OpenTicker(1);
  EXPECT_FALSE(view.Owner().IsActive());
  // Closed rules would bring the ticker back in game 3. Here the presenter has no jackpot, so the
  // view must stay hidden, and the step runs its update without one.
  _stage.Get<IUnifiedPlayer>().GameRulesToggled(false);
  _stage.Step();
  EXPECT_FALSE(view.Owner().IsActive());
}

}  // namespace
}  // namespace qs::slots
