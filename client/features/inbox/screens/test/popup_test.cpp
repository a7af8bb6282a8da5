/*
 * Tests the popup that shows one CRM item outside the inbox. The real command opens it, and the
 * tests then follow it through loading, clicking, failing and being replaced by another popup.
 * However it ends, the offer has to be closed once, which TimesClosed counts, since the next CRM
 * can come only after that.
 */
#include "client/features/inbox/screens/test/inbox_screens_fixture.h"
#include "client/features/inbox/screens/ui/crm_popup_view.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"

namespace qs::inbox {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class InboxPopup : public InboxScreensFixture {
 protected:
  // Marks the offer as running before the popup opens, as closing counts only while an offer is
  // running.
  void Offer(const ItemPtr& item) {
    _outside->IsOffering = true;
    _stage.Container().Resolve<IShowInboxCrmCommand>()->Execute(item);
    // Taken before time passes: a popup that cannot show its item closes during the wait, and the
    // handle then tells the test so.
    _view = dynamic_cast<CrmPopupView*>(_stage.Layers().GetLayer(views::ViewLayerNames::Popups).CurrentView());
    _stage.Wait(1);
  }
  bool IsOpen() {
    _stage.Wait(1);
    return static_cast<bool>(_view);
  }

  Handle<CrmPopupView> _view;
};

TEST_F(InboxPopup, ClosesOnceAPlainItemIsUsed) {
  const auto item = Make<FakeInboxItem>(1);
  _pictures->AreThere = false;
  Offer(item);
  // The close button is hidden while the picture loads and again while a click is pending, so the
  // player cannot leave in the middle of either.
  EXPECT_FALSE(_view->CloseButton->Owner().IsActive()) << "it still loads";
  _pictures->ByUrl.at(item->Picture)->Arrive(Make<Texture>(2, 2));
  EXPECT_TRUE(_view->CloseButton->Owner().IsActive());
  EXPECT_THAT(Logged(), ElementsAre("crm_received offer-1", "crm_shown offer-1"));

  _view->CrmButton->Click();
  EXPECT_FALSE(_view->CloseButton->Owner().IsActive());
  EXPECT_THAT(Calls(), ElementsAre("seen outside 1", "click outside 1 choice 0"));
  Accept(item);
  EXPECT_FALSE(IsOpen());
  EXPECT_THAT(Logged(), ElementsAre("crm_closed offer-1"));
  EXPECT_EQ(_outside->TimesClosed, 1);
}

TEST_F(InboxPopup, ClosesWhenItCannotShowOrClickTheItem) {
  const auto item = Make<FakeInboxItem>(1);
  // Empties the item's picture URL and keeps the old value for the second part. Without a URL the
  // popup logs an invalid configuration and closes, with no error report.
  const std::string url = std::exchange(item->Picture, "");
  Offer(item);
  EXPECT_FALSE(IsOpen());
  EXPECT_THAT(Logged(), ElementsAre("crm_received offer-1", "crm_invalid_configuration 1", "crm_closed offer-1"));

  item->Picture = url;
  _pictures->AreThere = false;
  Offer(item);
  // A download that fails closes the popup too, but this one is reported as an error. The third
  // offer gets a new picture and fails at the click instead.
  _pictures->ByUrl.at(url)->Fail();
  EXPECT_FALSE(IsOpen());
  EXPECT_THAT(Reported(), ElementsAre("ERROR_CRM_INBOX_OUTSIDE_LOAD_FAILED"));

  _pictures->AreThere = true;
  Offer(item);
  _view->CrmButton->Click();
  _inbox->Answer.TrySetException(std::make_exception_ptr(Exception("timed out")));
  EXPECT_FALSE(IsOpen());
  EXPECT_THAT(Reported(), ElementsAre("ERROR_CRM_INBOX_OUTSIDE_CLICK_FAILED"));
  EXPECT_EQ(_outside->TimesClosed, 3) << "each time, the next CRM can come";
}

TEST_F(InboxPopup, DoesNothingForAnExpiredItem) {
  const auto item = Make<FakeInboxItem>(1);
  Offer(item);
  Calls();
  // The item expires while the popup is open. The click then sends nothing and disables its
  // button, and the close button stays as the way out.
  item->HasExpired = true;
  _view->CrmButton->Click();
  EXPECT_THAT(Calls(), IsEmpty());
  EXPECT_FALSE(_view->CrmButton->Interactable);
  EXPECT_TRUE(_view->CloseButton->Owner().IsActive());
}

// An orb opens under a popup of its own, which takes the place of this one.
TEST_F(InboxPopup, EndsTheOfferWhenAnotherPopupReplacesIt) {
  const auto item = Make<FakeInboxItem>(1, R"({"type": "multiple", "targets": [
      {"type": "reward_pack", "target_id": 7}, {"type": "reward_pack", "target_id": 8}]})");
  item->IsUsedUp = true;
  Offer(item);
  _view->Owner().GetInChildren<CrmInboxRewardView>()->CollectButton->Click();
  // Holds the first orb's reaction open, so that the other popup arrives in the middle of the
  // rewards.
  _reactions->Held.emplace();
  Accept(item);
  Calls();
  _stage.Views().OpenView(views::ViewDefinitions::OrientationChangeConfirmationPopup);
  EXPECT_FALSE(IsOpen());
  EXPECT_EQ(_outside->TimesClosed, 1);
  // The item is removed when the popup is replaced, without waiting for the rewards. When they end
  // later, no second removal may follow, which the last check confirms.
  EXPECT_THAT(Calls(), ElementsAre("remove 1"));
  const auto first = std::exchange(_reactions->Held, std::nullopt);
  first->TrySetResult();
  EXPECT_THAT(_reactions->Log, ElementsAre("7", "8")) << "the player gets the other orb too";
  EXPECT_THAT(Calls(), IsEmpty());
}

}  // namespace
}  // namespace qs::inbox
