/*
 * Checks on a simulated stage which animations a card of stamps starts, on which frames, and when
 * its hint appears. A test describes the card with plain numbers, and Show fills the hidden view
 * with them, attaches listeners to its animators and then activates it. The listeners write into
 * lists of the fixture, which the test compares once enough time has passed. A test that compares
 * these lists for several cards has to clear them before each card.
 */
#include <gmock/gmock.h>

#include <set>
#include <string>
#include <utility>
#include <vector>

#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "client/features/piggybank/shop/piggy_bank_shop_popup_stamps_view.h"
#include "engine/testing/stage.h"

namespace qs::piggybank {
namespace {

using testing::ElementsAreArray;

// Derives both questions about completion from the same two numbers: a card of 5 places is ready
// at 5, and its next stamp completes it at 4.
struct Card final : IPiggyBankStampsReader {
  Card(int previous, int current, int places) : Previous(previous), Current(current), Places(places) {}

  int PreviousCollectedStamps() const override { return Previous; }
  int CurrentCollectedStamps() const override { return Current; }
  int StampsToCollect() const override { return Places; }
  bool IsReadyToCollect() const override { return Current == Places; }
  bool IsNextStampGonnaCompleteAllNeededStamps() const override { return Current + 1 == Places; }
  double PurchaseMultiplier() const override { return 1; }
  rewards::RewardSeq Rewards() const override { return {}; }

  const int Previous, Current, Places;
};

class PiggyBankStampsTest : public testing::Test {
 protected:
  using Heard = std::pair<int, std::string>;  // frames since the first one, and the trigger

  PiggyBankStampsTest() {
    // Each trigger makes the animator raise an event with "Heard" added to its name, so the test
    // can listen for triggers without real animations.
    for (const std::string trigger : {"Idle", "IsCollected", "Completed", "IsComplete", "IsAlreadyComplete"}) {
      AnimatorScript::Add(AnimatorStimulus::Trigger(trigger), trigger + "Heard");
    }
  }

  // Like the shop, which fills the card before it becomes visible.
  PiggyBankShopPopupStampsView& Show(const Card& card, bool animatesRecent = false, bool animatesCompletion = false) {
    auto& view = _stage.Open<PiggyBankShopPopupStampsView>();
    // Hidden first, so that the listeners below are in place before activation and miss nothing
    // that it starts.
    view.Owner().SetActive(false);
    view.Initialise(card, animatesRecent, animatesCompletion);
    for (const char* each : {"IsComplete", "IsAlreadyComplete"}) Listen(*view.MainPanelAnimator, each, each);
    for (const auto* stamp : view.StampsContainer->GetAllInChildren<PiggyBankShopPopupStampsItemView>()) {
      const std::string number = stamp->NumberLabel->GetText();
      for (const std::string each : {"IsCollected", "Completed"}) {
        Listen(*stamp->StampAnimator, each, number + " " + each);
      }
      // A set, so a stamp that goes idle twice still counts once.
      stamp->StampAnimator->AddListener("IdleHeard", [this, number] { _stamped.insert(number); });
    }
    view.Owner().SetActive(true);
    return view;
  }

  Stage _stage;
  std::set<std::string> _stamped;
  std::vector<Heard> _heard;

 private:
  void Listen(Animator& animator, const std::string& trigger, std::string name) {
    animator.AddListener(trigger + "Heard", [this, name = std::move(name)] {
      const int frame = static_cast<int>(_stage.Engine().Time().Frame);
      // The first event after _heard is cleared becomes frame 0 for the rest: events on frames 120
      // and 128 are stored as 0 and 8.
      if (_heard.empty()) _first = frame;
      _heard.emplace_back(frame - _first, name);
    });
  }

  int _first = 0;
};

TEST_F(PiggyBankStampsTest, AnimatesWhatIsNewOnTheCard) {
  // In the second case stamp 3 is new, so two stamps are there at first and the third follows 8
  // frames after the second. A completed card runs backwards from the last stamp, 12 frames apart,
  // and the panel follows 8 frames after stamp 1.
  const struct {
    Card Shown;
    bool AnimatesRecent, AnimatesCompletion;
    std::size_t StampedAtFirst;
    std::vector<Heard> Heard;
  } cases[] = {
      {{2, 3, 5}, false, false, 3, {{0, "3 IsCollected"}}},
      {{2, 3, 5}, true, false, 2, {{0, "2 IsCollected"}, {8, "3 IsCollected"}}},
      {{0, 1, 5}, true, false, 0, {{0, "1 IsCollected"}}},
      {{0, 0, 5}, false, true, 0, {}},
      {{2, 3, 3}, false, true, 3, {{0, "3 Completed"}, {12, "2 Completed"}, {24, "1 Completed"}, {32, "IsComplete"}}},
      {{2, 3, 3}, false, false, 3, {{0, "IsAlreadyComplete"}}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    _stamped.clear();
    _heard.clear();
    auto& view = Show(each.Shown, each.AnimatesRecent, each.AnimatesCompletion);
    _stage.Wait(3);
    EXPECT_EQ(_stamped.size(), each.StampedAtFirst);
    EXPECT_THAT(_heard, ElementsAreArray(each.Heard));
    // The next card opens on the same stage, so this one goes first.
    DestroyNow(view.Owner());
  }
}

TEST_F(PiggyBankStampsTest, ExplainsACardThatIsNotFull) {
  auto& view = Show({2, 3, 5});
  GameObject& hint = *view.Tooltip->TooltipContainer;
  hint.SetActive(false);
  _stage.Tap(view.MainPanelButton);
  EXPECT_TRUE(hint.IsActive());
  _stage.Wait(3.5f);
  EXPECT_TRUE(hint.IsActive());
  // The hint hides by itself, after a wait of more than 3.5 but no more than 4.5 in total.
  _stage.Wait(1);
  EXPECT_FALSE(hint.IsActive());

  _stage.Tap(view.MainPanelButton);
  EXPECT_TRUE(hint.IsActive());
  // A tap elsewhere hides it at once, without any wait.
  _stage.TapAt({1, 1});
  EXPECT_FALSE(hint.IsActive());

  auto& full = Show({4, 5, 5});
  full.Tooltip->TooltipContainer->SetActive(false);
  _stage.Tap(full.MainPanelButton);
  EXPECT_FALSE(full.Tooltip->TooltipContainer->IsActive());
}

}  // namespace
}  // namespace qs::piggybank
