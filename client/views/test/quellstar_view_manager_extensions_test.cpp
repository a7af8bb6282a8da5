/*
 * Opens two shared popups on a recording view manager and checks which view was asked for, which
 * texts it got and that the caller's action arrived in the payload.
 */
#include "client/views/quellstar_view_manager_extensions.h"

#include <gtest/gtest.h>

#include "client/views/testing/recording_view_manager.h"

namespace qs::views {
namespace {

TEST(SharedPopups, AreOpenedWithTheirTextsAndAction) {
  RecordingViewManager viewManager;
  int clicks = 0;
  const Action click([&] { ++clicks; });

  QuellstarViewManagerExtensions::OpenCollectionConcurrentRequestErrorPopup(viewManager, click);
  EXPECT_TRUE(viewManager.HasOpened(ViewDefinitions::CollectionConcurrencyErrorPopup));
  const auto info = viewManager.PayloadAs<popups::InfoPopupViewModel>();
  // Running the action from the payload proves that it is the one passed in: the counter reaches 1
  // here and 2 with the second popup.
  info.AcceptAction();
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(info.Configuration.CancelButtonText, "Popup:ERROR_OK_BUTTON");
  EXPECT_TRUE(info.Configuration.HasCancelButton);
  // The popup's one button is the cancel button, which carries the OK text.
  EXPECT_FALSE(info.Configuration.HasOkButton);

  QuellstarViewManagerExtensions::OpenTrophiesGenericReloadDataPopup(viewManager, click);
  EXPECT_TRUE(viewManager.HasOpened(ViewDefinitions::CollectablesTrophiesReloadPopup));
  const auto reload = viewManager.PayloadAs<popups::ReloadPopupPayload>();
  reload.first();
  EXPECT_EQ(clicks, 2);
  EXPECT_EQ(reload.second.Title, "POPUP:TROPHIES_ERROR_REFRESH_TITLE");
}

}  // namespace
}  // namespace qs::views
