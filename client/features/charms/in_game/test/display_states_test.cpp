/*
 * Checks the rules that turn charge, bet and socket status into a display state, and then the
 * tooltips that follow from such states. The first tests call the pure functions with tables of
 * cases. The tooltip tests send updates to one manager on a stage and read back which tooltips are
 * active; the manager remembers earlier updates, so the order of calls decides what they expect.
 */
#include <gmock/gmock.h>

#include <limits>
#include <string>
#include <vector>

#include "client/features/charms/in_game/impl/charm_in_game_character_data.h"
#include "client/features/charms/in_game/ui/charm_in_game_tool_tip_manager.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "engine/assets/grown.h"
#include "engine/motion/animator_script.h"
#include "engine/testing/stage.h"

namespace qs::charms {
namespace {

using enum CharmInGameCharacterState;

TEST(CharmDisplayState, FollowsTheCharge) {
  const float kNoNumber = std::numeric_limits<float>::quiet_NaN();
  // An equal charge counts as charging, a drop to 0 as an empty charm and not as depleting, and a
  // value above 1 still as charging. NaN must not pass for a charge.
  const struct {
    float Before, Now;
    CharmInGameCharacterState Expected;
  } kCases[] = {{0, 0.1f, Charging},  {0.3f, 0.3f, Charging},          {0.4f, 0.3f, Depleting}, {0.4f, 0, KeepSpinning},
                {0, 0, KeepSpinning}, {0.4f, kNoNumber, KeepSpinning}, {0.9f, 1.2f, Charging}};
  for (const auto& each : kCases) {
    EXPECT_EQ(StateAfterCharge(StartingInfo, each.Before, each.Now), each.Expected) << each.Now;
  }
  EXPECT_EQ(StateAfterCharge(MinimumBetLocked, 0.4f, 0.3f), MinimumBetLocked);
  EXPECT_EQ(StateAfterCharge(MinimumBetLocked, 0.3f, 0.4f), Charging) << "a round with a higher bet";
}

// The minimum is 500 and inclusive, so 499 locks and 500 does not. A charm that is boosting keeps
// its state even at 499.
TEST(CharmDisplayState, FollowsBetsAndTheSocket) {
  const struct {
    CharmInGameCharacterState State;
    std::int64_t Bet;
    CharmInGameCharacterState Expected;
  } kBets[] = {{Charging, 499, MinimumBetLocked},
               {MinimumBetLocked, 500, KeepSpinning},
               {Charging, 500, KeepSpinning},
               {Cooldown, 499, MinimumBetLocked},
               {Charged, 499, Charged}};
  for (const auto& each : kBets) EXPECT_EQ(StateAfterBet(each.State, each.Bet, 500), each.Expected) << each.Bet;

  EXPECT_EQ(StateAfterStatus(Charging, CharmStatusType::InBoostActive), Charged);
  EXPECT_EQ(StateAfterStatus(Charged, CharmStatusType::InCooldown), Cooldown);
  EXPECT_EQ(StateAfterStatus(Cooldown, CharmStatusType::InProgress), Cooldown);
}

// The tooltips of a charm, each with its text.
class CharmTooltips : public testing::Test {
 protected:
  CharmTooltips() {
    const auto provider = std::static_pointer_cast<CharmCharacterTooltipTemplateProvider>(
        DataType::Of<CharmCharacterTooltipTemplateProvider>().Make());
    provider->Tooltips.Add().Set(MakeTooltip<CharmCharacterInfoTooltip>());
    provider->Tooltips.Add().Set(MakeTooltip<CharmCharacterLockedMinBetInfoTooltip>());
    provider->Tooltips.Add().Set(MakeTooltip<CharmCharacterKeepSpinningInfoTooltip>());
    provider->Tooltips.Add().Set(MakeTooltip<CharmCharacterChargingInfoTooltip>());
    provider->Tooltips.Add().Set(MakeTooltip<CharmCharacterDepletingInfoTooltip>());
    // Stands in for the closing animation: the timeout fires Close, the script answers with
    // OnClose, and on that event the tooltip hides itself.
    AnimatorScript::Add(AnimatorStimulus::Trigger("Close"), "OnClose");
    const auto holder = GrowTemplate<CharmInGameToolTipManager>();
    holder->Get<CharmInGameToolTipManager>()->TemplateProvider = provider;
    _tooltips = _stage.Open(*holder).Get<CharmInGameToolTipManager>();
  }

  template <class T>
  static std::shared_ptr<GameObject> MakeTooltip() {
    auto tooltip = GrowTemplate<T>();
    const auto& timeOut = tooltip->template Get<T>()->AutoHidePanel;
    timeOut->ActionType = widgets::AutoHideActionType::None;
    timeOut->TriggeredAnimator = tooltip->template Get<T>()->TooltipAnimator.Get();
    timeOut->AnimationToTrigger = "Close";
    return tooltip;
  }

  void Update(CharmInGameCharacterState state, float progress = 0) {
    _tooltips->UpdateCharmInGameCharacter({state, progress, "Triples your wins", 1500, "fire"});
  }
  // The names of the visible ones.
  std::vector<std::string> Shown() {
    std::vector<std::string> names;
    for (const auto* each : _tooltips->TooltipRoot->GetAllInChildren<CharmCharacterTooltip>()) {
      names.push_back(each->GetComponentType().Name());
    }
    return names;
  }
  // Whether an update shows a tooltip that was hidden before.
  bool Appears(CharmInGameCharacterState state, float progress = 0) {
    // Hides what an earlier update left, so that anything visible afterwards comes from this one.
    // The manager's memory of past states stays.
    _tooltips->HideTooltip();
    Update(state, progress);
    return !Shown().empty();
  }

  Stage _stage;
  Handle<CharmInGameToolTipManager> _tooltips;
};

TEST_F(CharmTooltips, ShowOneAtATimeAndOnlyNews) {
  const struct {
    CharmInGameCharacterState State;
    float Progress;
    bool Appears;
  } kCases[] = {
      {StartingInfo, 0, true},  {KeepSpinning, 0, true},  {KeepSpinning, 0, false},  // once
      {Charging, 0.31f, true},  {Charging, 0.35f, false},                            // the same segment
      {Charging, 0.39f, false}, {Charging, 0.41f, true},  {Depleting, 0.4f, true},  {Depleting, 0.4f, true},
      {Charging, 0.41f, true},  {Cooldown, 0, false},     {KeepSpinning, 0, false}, {MinimumBetLocked, 0, true},
      {KeepSpinning, 0, true},  // again, because the bet was too low in between
      {Charged, 1, false}};
  // The rows build on each other. From 0.31 to 0.39 the charge stays in one segment and brings no
  // news, 0.41 lies in the next, and a drain shows its tooltip even twice at 0.4.
  for (const auto& each : kCases) {
    EXPECT_EQ(Appears(each.State, each.Progress), each.Appears)
        << static_cast<int>(each.State) << " with " << each.Progress;
    EXPECT_LE(Shown().size(), 1u);
  }
}

TEST_F(CharmTooltips, TellWhatTheyKnow) {
  Update(StartingInfo);
  EXPECT_TRUE(_stage.Shows("Triples your wins"));
  EXPECT_TRUE(_stage.Shows("Min Bet 1,500"));
  _tooltips->UpdateCharmInGameCharacter({StartingInfo, 0, "Triples your wins", 0, "fire"});
  EXPECT_FALSE(_stage.Shows("Min Bet"));

  Update(Charging, 0.999f);
  EXPECT_EQ(Shown().size(), 1u);
  // A drain in between makes the next charge news again, so that the empty result below is due to
  // the full charge and not to a repeated segment.
  Update(Depleting, 0.9f);
  Update(Charging, 1);
  EXPECT_TRUE(Shown().empty()) << "a popup announces the full charge";
}

TEST_F(CharmTooltips, LeaveByThemselvesUnlessThereIsNews) {
  Update(Depleting, 0.5f);
  _stage.Wait(3);
  // The update starts the time anew: 6 seconds after the first one but 3 after the second the
  // tooltip is still there, and 5 after the second it is gone.
  Update(Depleting, 0.4f);
  _stage.Wait(3);
  EXPECT_EQ(Shown().size(), 1u);
  _stage.Wait(2);
  EXPECT_TRUE(Shown().empty());

  _tooltips->SetTooltipsBlocked(true);
  // An update during the block isn't lost: ShowTooltip brings its tooltip up once the block is
  // lifted.
  Update(MinimumBetLocked);
  EXPECT_TRUE(Shown().empty());
  _tooltips->SetTooltipsBlocked(false);
  _tooltips->ShowTooltip();
  EXPECT_EQ(Shown().size(), 1u);
}

}  // namespace
}  // namespace qs::charms
