/*
 * Drives the popups that pay out or announce strike rewards after the game has reached the lobby.
 * Each test fills _uncollected, and _status where needed, before the start, because the popups
 * open from what the game finds there. The source of a reward and its id decide which popup
 * appears: the daily collection, the final orbs or the notice about background payment. The tests
 * then tap through the popup and count the collect requests sent on the way.
 */
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/zarnel/strikes/test/strikes_fixture.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_daily_rewards_collection_view.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_final_orb_view.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_weekly_rewards_view.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/scene.h"

namespace qs::zarnel {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

// Adds a lookup for open popups to the shared fixture.
class ZarnelStrikesPopupsTest : public StrikesFixture {
 protected:
  template <class View>
  View& Get(const views::ViewDefinition& definition) {
    // The wait has to come first, as the next line takes the first view of the type in the scene
    // and needs one to be there.
    _stage.WaitForView(definition);
    return *_stage.Engine().GetScene().FindAll<View>().at(0);
  }
};

TEST_F(ZarnelStrikesPopupsTest, CollectTheRewardsOfEarlierDaysAndOpenTheirOrb) {
  // Only the rewards of "yesterday" belong to the popup. The third is of the running mission
  // "day", so the popup shows 50 rather than 110, and two requests are expected instead of three.
  _uncollected = {Uncollected(1, "zarnel_strike_objective_count", "yesterday", Coins(50)),
                  Uncollected(2, "zarnel_strike_objective_count", "yesterday", Orb(8)),
                  Uncollected(3, "zarnel_strike_objective_count", "day", Coins(60))};
  _stage.StartToLobby();
  const auto& popup = *ViewDefinitions::ZarnelStrikesDailyRewardsCollectionPopup;
  auto& view = Get<ZarnelStrikesDailyRewardsCollectionView>(popup);
  EXPECT_TRUE(_stage.Shows("50")) << "the coins count as soon as the orb opens";
  EXPECT_FALSE(view.BundleContainer->IsActive());
  EXPECT_FALSE(view.ClaimButton->Owner().IsActive());
  _stage.Backend().TakeSent();
  _stage.Tap(view.OpenButton);
  EXPECT_FALSE(view.OpenButton->Owner().IsActive());
  // The claim button stays hidden until the orb has been opened, so the test waits for it before
  // tapping.
  _stage.WaitUntil([&] { return view.ClaimButton->Owner().IsActive(); });
  EXPECT_EQ(Requests("POST /api/rewards/collect"), 2u) << "the coins, then the orb";
  _stage.Tap(view.ClaimButton);
  _stage.WaitUntil([&] { return !_stage.IsOpen(popup); });
}

TEST_F(ZarnelStrikesPopupsTest, OpenTheOrbsOfTheWeek) {
  _uncollected = {Uncollected(1, "zarnel_strike_reward", "4", Orb(1)),
                  Uncollected(2, "zarnel_strike_reward", "4", Orb(2))};
  _stage.StartToLobby();
  auto& view = Get<ZarnelStrikesFinalOrbView>(*ViewDefinitions::ZarnelStrikesFinalOrbPopup);
  EXPECT_EQ(view.Orbs->Owner().GetAllInChildren<rewards::RewardPackView>().size(), 2u);
  _stage.Backend().TakeSent();
  _stage.Tap(view.ClaimButton);
  // The button locks at the tap, so a second tap cannot collect again.
  EXPECT_FALSE(view.ClaimButton->Interactable);
  _stage.WaitForView(*ViewDefinitions::RewardPacksReveal);
  // One request has gone out by the time the reveal opens, although the popup lists two orbs.
  EXPECT_EQ(Requests("POST /api/rewards/collect"), 1u);
}

TEST_F(ZarnelStrikesPopupsTest, OnlyTellOfOrbsThatArePaidInTheBackground) {
  _stage.Settings["feature_flags"] = Json::Parse(R"([{"name": "async_zs_reward_process", "value": "enabled"}])");
  // The reward's id "3" is also in previous_zs_ids. With the flag on, the notice appears and the
  // final orb popup must stay closed.
  _uncollected = {Uncollected(1, "zarnel_strike_reward", "3", Orb(1))};
  _status["async_process_started"] = true;
  _status["previous_zs_ids"] = JsonArray{3};
  _stage.StartToLobby();
  const auto& popup = *ViewDefinitions::ZarnelStrikesAsyncRewardsPopup;
  _stage.WaitForView(popup);
  _stage.Tap("GreatButton");
  _stage.Wait(2);
  EXPECT_FALSE(_stage.IsOpen(popup) || _stage.IsOpen(*ViewDefinitions::ZarnelStrikesFinalOrbPopup));
  // The status still names the same id, and a period that was already announced must not open the
  // popup again.
  Refresh();
  EXPECT_FALSE(_stage.IsOpen(popup));
}

// The parameter is the source of the reward, followed by the name of the button that collects it.
class FailedStrikesCollection : public ZarnelStrikesPopupsTest,
                                public testing::WithParamInterface<std::pair<const char*, const char*>> {};

TEST_P(FailedStrikesCollection, CanBeTriedAgain) {
  const auto& [source, name] = GetParam();
  // The conversion to std::string compares the text. Two const char pointers would compare
  // addresses.
  const bool isFinal = source == std::string("zarnel_strike_reward");
  const auto& popup =
      isFinal ? ViewDefinitions::ZarnelStrikesFinalOrbPopup : ViewDefinitions::ZarnelStrikesDailyRewardsCollectionPopup;
  _uncollected = {Uncollected(1, source, "3", Orb(1))};
  // Only the first request is refused, so a further try could succeed.
  _stage.Backend().AnswerOnce("POST /api/rewards/collect", {.Status = 400});
  _stage.StartToLobby();
  _stage.WaitForView(*popup);
  auto& button = *_stage.Find(name).Get<Button>();
  // A button is out of use when it is locked or when it is hidden. Checking both lets one test
  // serve both popups.
  const auto canBeUsed = [&] { return *button.Interactable && button.Owner().IsActive(); };
  _stage.Tap(button);
  EXPECT_FALSE(canBeUsed());
  _stage.WaitUntil(canBeUsed);
  _stage.TakeErrors();
}
INSTANTIATE_TEST_SUITE_P(, FailedStrikesCollection,
                         testing::Values(std::pair("zarnel_strike_reward", "ClaimButton"),
                                         std::pair("zarnel_strike_objective_count", "OpenButton")));

}  // namespace
}  // namespace qs::zarnel
