/*
 * Checks which of three popups opens when a player cannot pay for a spin. Each row of a table
 * builds its own player, switches the help on or leaves it off, sets the balance, applies its own
 * set-up and then runs the real handler against a view manager that records what it is asked to
 * open. The plain popup is expected where the help is off, where the coins still reach a bet, or
 * where something else already waits for the player; otherwise the popup names the help on offer.
 */
#include "client/features/bonuses/testing/fake_zarnel_bonus_model.h"
#include "client/features/offers/out_of_coins/test/out_of_coins_stage.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/tutorials/ftue_next_gen_out_of_coins_tutorial_manager.h"
#include "client/features/tutorials/testing/fake_tutorial_models.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/views/testing/recording_view_manager.h"

namespace qs::offers {
namespace {

using rewards::RewardSourceType;
using views::ViewDefinitions;

// Has nothing to explain.
struct NoTutorials final : Object,
                           bonuses::FakeZarnelBonusModel,
                           tutorials::FakeTutorialModel,
                           tutorials::FakeTutorialV3Model,
                           tutorials::IFtueNextGenOutOfCoinsTutorialManager {
  using Interfaces =
      TypeList<IZarnelBonusModel, ITutorialModel, ITutorialV3Model, tutorials::IFtueNextGenOutOfCoinsTutorialManager>;
  bool CanShowOutOfCoinsTutorialStep() const override { return false; }
  void ShowOutOfCoinsTutorialStep() override {}
};

// In a game whose smallest bet is 200. The smallest of all games is 100.
struct PoorPlayer : OutOfCoinsStage {
  // The recording view manager has to override the one that the stage brings, or the handler would
  // open real views. The field _views is declared further down but is already initialised when
  // this body runs.
  PoorPlayer() {
    Container& container = Stage.Container();
    container.Bind<NoTutorials>().AsAllInterfaces();
    container.Instance(_views).As<views::IQuellstarViewManager>().Override();
    // The lowest bet of this game is 200, which is why the free-spin rows switch popups between
    // 199 and 200 coins.
    Near->OpenGameWithBets(7);
  }

  std::shared_ptr<const views::ViewDefinition> TrySpin() {
    // The handler is found by its name in the order used for games, and it is enabled before the
    // player reports the missing coins, so that it is there to react. The test checks the result
    // for null before it reads the id.
    const auto handler = popups::HandlerSlot::GameOrder().Find("BalanceInsufficientHandler")->Value(Stage.Container());
    handler->Enable();
    Near->BalanceInsufficient();
    return _views->Opened;
  }
  // A negative delay makes the reward collectable already: -1 sets its time one second before the
  // fake clock's present, while 60 sets it a minute ahead.
  void Owe(RewardSourceType source, double secondsUntilCollection) {
    auto reward = std::make_shared<api::shared::UncollectedReward>();
    reward->Source = source;
    reward->CollectionTimestamp = Clocks->Time().Now() + TimeSpan::FromSeconds(secondsUntilCollection);
    Uncollected->SetUncollectedRewards({reward});
  }

 private:
  const std::shared_ptr<views::RecordingViewManager> _views = Make<views::RecordingViewManager>();
};

// The two kinds of help have different limits. A free spin is offered below the smallest bet of
// the open game, so 199 qualifies and 200 does not. Free coins are offered below the smallest bet
// of all games, so 99 qualifies and 100 does not, although 100 coins cannot pay for a spin in this
// game.
TEST(OutOfCoinsPopups, FitTheHelpThatThePlayerCanGet) {
  const auto& plain = ViewDefinitions::OutOfCoinsPopup;
  const auto& token = ViewDefinitions::OutOfCoinsPopupWithToken;
  const auto& coins = ViewDefinitions::OutOfCoinsPopupWithFreeCoins;
  constexpr bool kFreeSpins = false, kFreeCoins = true;
  const struct {
    const char* Name;
    // Empty leaves the feature flag off, false sets the flag alone, and true also joins the
    // experiment. The second row joins the experiment without the flag and still expects the plain
    // popup.
    std::optional<bool> Help;
    std::int64_t Coins;
    // A plain function pointer, so the lambdas can capture nothing and have to get at everything
    // through the player.
    void (*SetUp)(PoorPlayer&);
    const views::CataloguedView& Popup;
  } cases[] = {
      // clang-format off
      {"no help", {}, 0, [](PoorPlayer&) {}, plain},
      {"only the experiment", {}, 0, [](PoorPlayer& p) { p.Experiments->Join("out_of_coins_free_spins_v3"); }, plain},
      {"free spin", kFreeSpins, 199, [](PoorPlayer&) {}, token},
      {"free spin, but the game has a smaller bet", kFreeSpins, 200, [](PoorPlayer&) {}, plain},
      {"free coins", kFreeCoins, 99, [](PoorPlayer&) {}, coins},
      {"free coins, but another game has a smaller bet", kFreeCoins, 100, [](PoorPlayer&) {}, plain},
      {"another variant", kFreeSpins, 0, [](PoorPlayer& p) { p.Experiments->Join("out_of_coins_free_spins_v3", "Enabled"); }, token},
      {"has a free spin", kFreeSpins, 0, [](PoorPlayer& p) { p.GiveFreeSpin(); }, plain},
      {"has free coins", kFreeCoins, 0, [](PoorPlayer& p) { p.ReceiveReadyBonus(); }, plain},
      {"an event's reward waits", kFreeSpins, 0, [](PoorPlayer& p) {
         // One uncollected reward in one event is enough for the plain popup. The next row keeps
         // the event but not the reward and gets the free spin back.
         p.Near->Events = {std::make_shared<liveops::LiveOpsActiveEvent>()};
         p.Near->Events[0]->UncollectedRewards = 1;
       }, plain},
      {"an event without rewards", kFreeSpins, 0, [](PoorPlayer& p) {
         p.Near->Events = {std::make_shared<liveops::LiveOpsActiveEvent>()};
       }, token},
      {"a package waits", kFreeSpins, 0, [](PoorPlayer& p) { p.Near->Package = std::make_shared<shop::FakeOffer>(); }, plain},
      {"a bonus game waits", kFreeCoins, 0, [](PoorPlayer& p) { p.Receive(R"([{"type": "zarnel_bonus", "ready_to_collect": true}])"); }, plain},
      {"a milestone waits", kFreeCoins, 0, [](PoorPlayer& p) { p.Near->FakeTierRewardsModel::Uncollected.Set(1); }, plain},
      {"a reward waits", kFreeCoins, 0, [](PoorPlayer& p) { p.Owe(RewardSourceType::Crm, -1); }, plain},
      {"a reward for later", kFreeCoins, 0, [](PoorPlayer& p) { p.Owe(RewardSourceType::Crm, 60); }, coins},
      {"a reward that does not count", kFreeCoins, 0, [](PoorPlayer& p) { p.Owe(RewardSourceType::SeasonalChallengeObjective, -1); }, coins},
      {"another one", kFreeSpins, 0, [](PoorPlayer& p) { p.Owe(RewardSourceType::ZarnelStrikeObjectiveCount, -1); }, token},
      // clang-format on
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Name);
    // Built anew for each row, because flags, bonuses and rewards would otherwise carry over into
    // the next one.
    PoorPlayer player;
    if (each.Help) player.SwitchOn(*each.Help);
    player.Near->Server.Set(each.Coins);
    // Runs after the flags and the balance are in place, so a row can add to them, as "another
    // variant" does with its own experiment.
    each.SetUp(player);
    const auto opened = player.TrySpin();
    ASSERT_NE(opened, nullptr);
    EXPECT_EQ(opened->ViewId, each.Popup->ViewId);
  }
}

}  // namespace
}  // namespace qs::offers
