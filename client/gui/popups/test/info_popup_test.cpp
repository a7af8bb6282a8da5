/*
 * Opens the generic info popup in a started client and checks which inputs close it. With an
 * accept action, OK runs the action and the popup stays open, while cancel and the back key close
 * it without running the action. Without an action, OK closes the popup.
 */
#include "client/boot/testing/client_stage.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/quellstar_view_manager_extensions.h"
#include "client/gui/views/view_definitions.h"

namespace qs::popups {
namespace {

TEST(InfoPopup, ClosesUnlessOkHasAnAction) {
  app::ClientStage stage;
  stage.StartToLobby();
  const auto& popup = *views::ViewDefinitions::GenericPopup;
  const auto open = [&](bool hasCancelButton, Action accept) {
    views::QuellstarViewManagerExtensions::OpenGenericInfoPopup(
        stage.Get<views::IQuellstarViewManager>(),
        {.Title = "Leave?", .OkButtonText = "Yes", .HasOkButton = true, .HasCancelButton = hasCancelButton}, accept);
    stage.WaitForView(popup);
  };
  // Lets time pass before looking, so that a popup that is still closing is not taken for one that
  // stays open.
  const auto isOpenLater = [&] {
    stage.Wait(1);
    return stage.IsOpen(popup);
  };
  int accepted = 0;

  open(true, [&] { ++accepted; });
  EXPECT_TRUE(stage.Shows("Leave?"));
  EXPECT_EQ(stage.TextOf("OkButton"), "Yes");
  stage.Tap("OkButton");
  EXPECT_TRUE(isOpenLater());
  stage.Tap("CancelButton");
  EXPECT_FALSE(isOpenLater());

  open(true, [&] { ++accepted; });
  stage.PressBack();
  EXPECT_FALSE(isOpenLater());
  // Still 1 from the first popup's OK: neither cancel nor the back key has run the action.
  EXPECT_EQ(accepted, 1);

  open(false, nullptr);
  EXPECT_FALSE(stage.CanTap("CancelButton"));
  stage.Tap("OkButton");
  EXPECT_FALSE(isOpenLater());
}

}  // namespace
}  // namespace qs::popups
