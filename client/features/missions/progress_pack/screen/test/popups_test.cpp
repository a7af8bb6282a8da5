/*
 * Checks the pack's popups on their own, without the main screen below them. Each is opened
 * directly from its definition, with a payload only where rewards are shown, and then left by a
 * button. The tests look at whether the popup goes away and what leaving it sets off: a way back
 * to the pack, flights of currency, a reveal of reward packs or the payload's function.
 */
#include "client/features/missions/progress_pack/screen/test/progress_pack_screen_fixture.h"
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_notice_popups.h"

namespace qs::missions {
namespace {

using rewards::samples::Coins;
using rewards::samples::Pack;
using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

class ProgressPackPopupsTest : public ProgressPackScreenFixture {
 protected:
  const views::CataloguedView& _rewardsPopup = ViewDefinitions::MissionProgressPackUncollectedRewardsPopup;

  rewards::UncollectedRewardsView& OpenRewards(const std::vector<std::shared_ptr<rewards::IReward>>& items) {
    return _stage.OpenView<rewards::UncollectedRewardsView>(
        _rewardsPopup, {.Payload = views::Payload(MissionProgressPackUncollectedRewardsPayload{
                            .Rewards = Granted(items), .OnCompleted = [this] { ++_closed; }})});
  }
  // Lets five frames pass first, so it serves both to see a popup go and to see that it stays.
  bool IsOpenAfterFrames(const views::CataloguedView& view) {
    _stage.Step(5);
    return IsOpen(view);
  }

  int _closed = 0;
};

TEST_F(ProgressPackPopupsTest, TheExpiredPopupNeedsNoPayload) {
  const auto& expired = ViewDefinitions::MissionProgressPackExpiredPopup;
  // No OnClose is supplied here, so the popup has to close without one.
  _stage.Tap(_stage.OpenView<MissionProgressPackExpiredView>(expired).CloseButton);
  EXPECT_FALSE(IsOpenAfterFrames(expired));
}

TEST_F(ProgressPackPopupsTest, TheReminderLeadsToAPackThatIsStillShown) {
  const auto& reminder = ViewDefinitions::MissionProgressPackExpiresSoonPopup;
  const auto open = [&]() -> auto& { return _stage.OpenView<MissionProgressPackExpiresSoonView>(reminder); };
  _stage.Tap(open().CloseButton);
  EXPECT_FALSE(IsOpenAfterFrames(reminder));
  // Only the OK button leads to the pack; the close button just dismisses the reminder.
  EXPECT_THAT(_neighbours->Calls, IsEmpty());
  _stage.Tap(open().OkButton);
  EXPECT_FALSE(IsOpenAfterFrames(reminder));
  EXPECT_THAT(_neighbours->Calls, ElementsAre("show pack"));
  _pack->Pack = nullptr;
  _stage.Tap(open().OkButton);
  EXPECT_FALSE(IsOpenAfterFrames(reminder));
  // With the pack gone, OK merely closes the reminder, and the count stays at the one call from
  // before.
  EXPECT_EQ(_neighbours->Calls.size(), 1u);
}

TEST_F(ProgressPackPopupsTest, FliesCurrenciesAndRevealsPacks) {
  struct Case {
    const char* What;
    std::vector<std::shared_ptr<rewards::IReward>> Rewards;
    std::size_t Flights;
    bool HasReveal;
  };
  // Two coin rewards are merged into a single flight. Packs do not fly but are revealed, both can
  // happen together, and an empty list does neither yet still closes.
  for (const Case& each : {Case{"currencies", {Coins(), Coins()}, 1, false}, Case{"packs", {Pack("gold")}, 0, true},
                           Case{"both", {Pack("gold"), Coins()}, 1, true}, Case{"nothing", {}, 0, false}}) {
    SCOPED_TRACE(each.What);
    // The fixture is shared by all cases, so what the previous one recorded has to be cleared.
    _flying.clear();
    _closed = 0;
    _services->Revealed = nullptr;
    auto& popup = OpenRewards(each.Rewards);
    // The back button must not close this popup, since the rewards are collected through the claim
    // button.
    _stage.PressBack();
    EXPECT_TRUE(IsOpenAfterFrames(_rewardsPopup));
    _stage.Tap(popup.ClaimButton);
    EXPECT_EQ(_flying.size(), each.Flights);
    EXPECT_FALSE(IsOpenAfterFrames(_rewardsPopup));
    EXPECT_EQ(_services->Revealed != nullptr, each.HasReveal);
    // The payload's function runs exactly once, whether or not anything flew or was revealed.
    EXPECT_EQ(_closed, 1);
    // Lands the flights so that none is still under way when the next case starts.
    for (const auto& flight : _flying) Flights().CompleteCollectionAnimation(flight);
  }
}

}  // namespace
}  // namespace qs::missions
