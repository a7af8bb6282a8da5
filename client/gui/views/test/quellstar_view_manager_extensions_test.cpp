/*
 * Tests the shared helpers that open popups, with a recording view manager in place of a real one.
 * Each helper is called, then the opened definition and the payload are read back; running the
 * payload's action or comparing it shows that the caller's action was passed on.
 */
#include "client/gui/views/quellstar_view_manager_extensions.h"

#include <gtest/gtest.h>

#include "client/gui/views/testing/recording_view_manager.h"

namespace qs::views {
namespace {

TEST(SharedPopups, AreOpenedWithTheirTextsAndAction) {
  RecordingViewManager viewManager;
  int clicks = 0;
  const Action click([&] { ++clicks; });

  QuellstarViewManagerExtensions::OpenCollectionConcurrentRequestErrorPopup(viewManager, click);
  EXPECT_TRUE(viewManager.HasOpened(ViewDefinitions::CollectionConcurrencyErrorPopup));
  const auto info = viewManager.PayloadAs<popups::InfoPopupViewModel>();
  info.AcceptAction();
  EXPECT_EQ(clicks, 1);
  // Of the two buttons this popup has just the cancel button, and that one bears the OK text.
  EXPECT_EQ(info.Configuration.CancelButtonText, "Popup:ERROR_OK_BUTTON");
  EXPECT_TRUE(info.Configuration.HasCancelButton);
  EXPECT_FALSE(info.Configuration.HasOkButton);

  QuellstarViewManagerExtensions::OpenTrophiesGenericReloadDataPopup(viewManager, click);
  EXPECT_TRUE(viewManager.HasOpened(ViewDefinitions::CollectablesTrophiesReloadPopup));
  const auto reload = viewManager.PayloadAs<popups::ReloadPopupPayload>();
  reload.first();
  // A reload payload is a pair, the action first and the texts second; running it takes the count
  // from 1 to 2.
  EXPECT_EQ(clicks, 2);
  EXPECT_EQ(reload.second.Title, "POPUP:TROPHIES_ERROR_REFRESH_TITLE");
}

TEST(SharedPopups, TakeTheTextsThatTheyAreGiven) {
  RecordingViewManager viewManager;
  const Action click([] {});
  popups::InfoPopupConfiguration info;
  info.CancelButtonText = "mine";

  QuellstarViewManagerExtensions::OpenGenericInfoPopup(viewManager, info, click);
  EXPECT_TRUE(viewManager.HasOpened(ViewDefinitions::GenericPopup));
  EXPECT_EQ(viewManager.PayloadAs<popups::InfoPopupViewModel>().Configuration.CancelButtonText, "mine");
  EXPECT_TRUE(viewManager.PayloadAs<popups::InfoPopupViewModel>().AcceptAction == click);

  // Pairs each helper with the address of the definition it should open, so that both reload
  // popups go through the same checks.
  for (const auto& [open, view] :
       {std::pair(&QuellstarViewManagerExtensions::OpenStarscapesGenericReloadDataPopup,
                  &ViewDefinitions::StarscapesReloadPopup),
        std::pair(&QuellstarViewManagerExtensions::OpenCharmsErrorPopup, &ViewDefinitions::CharmsErrorPopup)}) {
    open(viewManager, {.Title = "title"}, click);
    EXPECT_TRUE(viewManager.HasOpened(*view));
    EXPECT_FALSE(viewManager.Options.ClosePopups);
    EXPECT_TRUE(viewManager.PayloadAs<popups::ReloadPopupPayload>().first == click);
    EXPECT_EQ(viewManager.PayloadAs<popups::ReloadPopupPayload>().second.Title, "title");
  }
}

}  // namespace
}  // namespace qs::views
