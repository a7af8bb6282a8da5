/*
 * Checks the popup that follows a completed mission: it counts the waiting rewards, leads to the
 * list on a claim, and closes unasked if there is nothing to claim. The mission travels to the
 * popup as the payload of the open options, while the rewards come from the fixture's fake model
 * and must be set before the popup opens.
 */
#include "client/features/persistence_missions/bars/ui/persistence_completed_popup.h"

#include "client/features/persistence_missions/bars/test/bars_fixture.h"
#include "client/gui/views/view_definitions.h"

namespace qs::persistence_missions {
namespace {

class CompletedPopupTest : public BarsTest {
 protected:
  CompletedPopupTest() {
    _stage.Presenters().Bind<PersistenceCompletedPopupView, PersistenceCompletedPopupPresenter>();
  }
  // Both objectives stand at 10, so the mission is complete. Each call makes a new mission under
  // the same id.
  views::OpenOptions WithMission() { return {.Payload = views::Payload(SetMission("trail", "persistent", {10, 10}))}; }
  PersistenceCompletedPopupView& Open() {
    return _stage.OpenView<PersistenceCompletedPopupView>(views::ViewDefinitions::PersistenceCompletedPopup,
                                                          WithMission());
  }
  bool IsOpen() {
    // Closing takes time, so the question is put only after a second has passed.
    _stage.Wait(1);
    return _stage.Views().IsViewOpen(*views::ViewDefinitions::PersistenceCompletedPopup);
  }
};

TEST_F(CompletedPopupTest, LeadsToTheWaitingRewards) {
  // The count is 3, because "trail0" counts once and "trail1" twice, while "other" belongs to no
  // objective of this mission.
  LetRewardsWait({"trail0", "trail1", "trail1", "other"});
  auto& popup = Open();
  _stage.Wait(1);
  EXPECT_EQ(popup.RewardsCount->GetText(), "3");
  EXPECT_TRUE(popup.MoreRewardsIndicator->IsActive());
  _stage.Tap(popup.ClaimButton);
  EXPECT_FALSE(IsOpen());
  ASSERT_EQ(_popups->Lists.size(), 1u);
  EXPECT_EQ(_popups->Lists[0].Mission->InstanceId, "trail");
  EXPECT_EQ(_missions->Fetches, 0);

  // Closing without a claim takes the other path: the missions are fetched and no list is opened.
  _stage.Tap(Open().CloseButton);
  EXPECT_FALSE(IsOpen());
  EXPECT_EQ(_missions->Fetches, 1) << "the mission may begin again";
  EXPECT_EQ(_popups->Lists.size(), 1u);
}

TEST_F(CompletedPopupTest, ClosesByItselfIfNothingWaits) {
  bool hasOpened = false;
  views::OpenOptions options = WithMission();
  // The callback must still run although the popup closes by itself, since the opener may be
  // waiting for it.
  options.OnViewShown = [&] { hasOpened = true; };
  _stage.Views().OpenView(views::ViewDefinitions::PersistenceCompletedPopup, std::move(options));
  EXPECT_FALSE(IsOpen());
  EXPECT_TRUE(hasOpened);
}

}  // namespace
}  // namespace qs::persistence_missions
