/*
 * Tests the orbs button of the top bar: its counter, its locking while the top bar is blocked, and
 * what it opens. The fixture opens the view and creates its presenter, after which the tests
 * change models or click and read the view and its animator parameters.
 */
#include "client/core/app/topbar_model.h"
#include "client/core/device/orientation_manager.h"
#include "client/features/rewards/popups/test/popups_fixture.h"
#include "client/features/rewards/popups/uncollected_orbs_top_bar_view.h"

namespace qs::rewards {
namespace {

using views::ViewDefinitions;

class OrbsTopBarTest : public PopupsFixture {
 protected:
  OrbsTopBarTest() : _view(_stage.Open<UncollectedOrbsTopBarView>()) {
    _view.Initialize();
    _presenter = _stage.Presenters().CreatePresenter(_view);
  }
  bool Is(const char* parameter) const { return _view.ButtonAnimator->GetBool(parameter); }

  UncollectedOrbsTopBarView& _view;
  std::shared_ptr<views::IPresenter> _presenter;
};

TEST_F(OrbsTopBarTest, CountsTheOrbs) {
  for (const auto& [count, text] : {std::pair(1, "1"), {99, "99"}, {100, "!"}, {250, "!"}, {0, "0"}}) {
    auto& orbs = Get<wallet::IUncollectedOrbWalletModel>();
    // Adds the difference to the balance left by the previous case: 1 to get from 99 to 100, -250
    // from 250 to 0. From 100 on, the text is an exclamation mark.
    orbs.IncrementDisplayBalance(count - orbs.DisplayBalance().Value());
    EXPECT_EQ(_stage.TextOf(_view.Count), text);
    EXPECT_EQ(Is("hasUncollectedRewards"), count > 0);
  }
}

TEST_F(OrbsTopBarTest, FollowsTheTopBar) {
  EXPECT_EQ(_view.OrbsButton->Interactable, !Is("isDisabled"));
  Get<app::ITopbarModel>().StartBlockingOperation();
  EXPECT_FALSE(_view.OrbsButton->Interactable);
  EXPECT_TRUE(Is("isDisabled"));
}

TEST_F(OrbsTopBarTest, OpensTheOrbsAfterThePlayerTurnsTheScreen) {
  _view.OrbsButton->Click();
  _stage.Step();
  EXPECT_TRUE(IsOpen(ViewDefinitions::UncollectedOrbsView));
  _stage.Views().CloseCurrentViewOnLayer("Popups");
  _stage.Step(3);

  // In portrait the same click leads to the popup that asks for a turn of the screen, and the orbs
  // stay closed.
  Spawn(Get<device::IOrientationManager>().ChangeOrientation(ScreenOrientation::Portrait));
  _stage.Wait(1);
  _view.OrbsButton->Click();
  _stage.Step();
  EXPECT_FALSE(IsOpen(ViewDefinitions::UncollectedOrbsView));
  EXPECT_TRUE(IsOpen(ViewDefinitions::OrientationChangeConfirmationPopup));
}

}  // namespace
}  // namespace qs::rewards
