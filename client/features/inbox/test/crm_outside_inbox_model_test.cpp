/*
 * Tests how items pushed with show_item reach the lobby: the model adds them to the CRM service's
 * queue, waits for their release, and opens one at a time. ScriptedCrms takes the place of that
 * service and of the command that opens an item, so a test chooses the order of releases and sees
 * what was queued and opened. FakeCrmItem counts how often a released item is closed, and the
 * tests expect that to happen once, whichever way the item ends.
 */
#include "client/features/inbox/crm_outside_inbox_model.h"
#include "client/features/crm/crm_service.h"
#include "client/features/crm/crm_service_start.h"
#include "client/features/crm/testing/fake_crm_item.h"
#include "client/features/inbox/test/inbox_client.h"

namespace qs::inbox {
namespace {

using testing::ElementsAre;

// A CRM service whose queue the test plays.
struct ScriptedCrms final : Object, crm::ICrmService, crm::ICrmServiceStart, IShowInboxCrmCommand {
  using Interfaces = TypeList<crm::ICrmService, crm::ICrmServiceStart, IShowInboxCrmCommand>;

  // Subscribes at once, as if the configuration had already arrived.
  void WhenConfigured(Action subscribe) override { subscribe(); }
  bool Initialise(int, int, std::optional<int>) override { return true; }
  void Subscribe(crm::CrmDeliveryKind delivery, const crm::CrmTargetKinds&, Listener listener) override {
    // Keeps listeners for image popups alone, the kind that Release hands out, and drops the rest.
    if (delivery == crm::CrmDeliveryKind::ImagePopup) Listeners += std::move(listener);
  }
  void Unsubscribe(crm::CrmDeliveryKind delivery, const crm::CrmTargetKinds&, const Listener& listener) override {
    if (delivery == crm::CrmDeliveryKind::ImagePopup) Listeners -= listener;
  }
  void SubscribeToRemoving(crm::CrmDeliveryKind, const crm::CrmTargetKinds&, Listener) override {}
  void UnsubscribeFromRemoving(crm::CrmDeliveryKind, const crm::CrmTargetKinds&, const Listener&) override {}
  bool IsEnabled() const override { return true; }
  void SetIsEnabled(bool) override {}
  void Add(std::shared_ptr<api::crm::ICrm> crm, bool, bool) override { Added.push_back(crm->OfferId); }
  void ClearQueue() override {}
  void Retire(crm::ICrmItem&) override {}
  void Postpone(const std::shared_ptr<crm::ICrmItem>&, Listener) override {}
  // Records the item instead of showing a popup, so a test must end it itself with
  // TryCrmCloseOutsideInbox.
  void Execute(std::shared_ptr<ICrmInboxItem> item) override { Opened.push_back(item->InboxItemId()); }

  // Plays the moment when an offer reaches the front of the queue. The listeners run before this
  // returns, so an item that the model rejects is already closed when the test gets it.
  std::shared_ptr<crm::FakeCrmItem> Release(const std::string& offerId) {
    const auto item = std::make_shared<crm::FakeCrmItem>(offerId, R"({"type": "image_popup"})");
    Listeners(item);
    return item;
  }

  Event<const std::shared_ptr<crm::ICrmItem>&> Listeners;
  std::vector<std::string> Added;
  std::vector<int> Opened;
};

class OutsideInboxTest : public InboxClient {
 protected:
  // Members are initialised before the constructor's body, so _crms exists here although it is
  // declared further down. The override has to be in place before a test starts the client.
  OutsideInboxTest() { _stage.Container().Instance(_crms).AsAllInterfaces().Override(); }

  // The status is empty, so the push delivers an item and says nothing about the unseen count.
  void Receive(const Json& item) {
    Push("inbox_status_update", JsonObject{{"inbox_status", JsonObject()}, {"show_item", item}});
  }
  ICrmOutsideInboxModel& Outside() { return _stage.Get<ICrmOutsideInboxModel>(); }

  const std::shared_ptr<ScriptedCrms> _crms = Make<ScriptedCrms>();
};

TEST_F(OutsideInboxTest, OpensEachNewItemOnceWhenItsTurnComes) {
  StartToInbox();
  Receive(Item(1));
  Receive(Item(2));
  EXPECT_THAT(_crms->Added, ElementsAre("offer1", "offer2"));
  EXPECT_TRUE(Outside().IsCrmInboxItem("offer1"));
  EXPECT_FALSE(Outside().IsCrmInboxItem("offer3"));
  // Both items are queued but none is released, so there is nothing to open yet.
  EXPECT_FALSE(Outside().TryShowCrmInLobby());

  // The order of release decides, not that of arrival: item 2 opens before item 1. Offer 3 did not
  // come through the inbox, and the model leaves it alone.
  const auto second = _crms->Release("offer2");
  _crms->Release("offer3");
  EXPECT_TRUE(Outside().TryShowCrmInLobby());
  const auto first = _crms->Release("offer1");
  EXPECT_FALSE(Outside().TryShowCrmInLobby()) << "one is open";
  EXPECT_TRUE(Outside().TryCrmCloseOutsideInbox());
  // The second call finds nothing open and says so, and item 2 is not closed again.
  EXPECT_FALSE(Outside().TryCrmCloseOutsideInbox());
  EXPECT_EQ(second->TimesClosed, 1);
  EXPECT_TRUE(Outside().TryShowCrmInLobby());
  Outside().TryCrmCloseOutsideInbox();
  EXPECT_FALSE(Outside().TryShowCrmInLobby());
  EXPECT_THAT(_crms->Opened, ElementsAre(2, 1));

  Receive(Item(1));
  EXPECT_EQ(_crms->Added.size(), 3u) << "sent again after it was closed";
  Receive(Item(4, R"({"type": "badge"})"));
  EXPECT_EQ(_crms->Added.size(), 3u) << "only the inbox itself shows this target";
}

TEST_F(OutsideInboxTest, NeverLeavesAReleasedItemOpen) {
  StartToInbox();
  const JsonObject expired{{"expires_in", 0}};
  const struct {
    const char* What;
    std::function<void()> Act;
    // How often the item has been closed right after Act. With 0 it is still waiting and opens
    // once; with 1 it has ended already and must not open.
    int TimesClosed;
  } table[] = {
      {"sent again", [&] { Receive(Item(1)); }, 0},
      {"sent again, expired", [&] { Receive(Item(1, R"({"type": "coins"})", expired)); }, 1},
      {"used in the inbox", [&] { Inbox().RemoveCrmInboxItem(Find(1)); }, 1},
  };
  List({Item(1)});
  Refresh();
  for (const auto& each : table) {
    SCOPED_TRACE(each.What);
    _crms->Added.clear();
    _crms->Opened.clear();
    Receive(Item(1));
    const auto released = _crms->Release("offer1");
    each.Act();
    EXPECT_EQ(released->TimesClosed, each.TimesClosed);
    // The item is queued once per row, even where Act sends it a second time.
    EXPECT_EQ(_crms->Added.size(), 1u);
    Outside().TryShowCrmInLobby();  // unless the lobby was quicker
    EXPECT_EQ(_crms->Opened.size(), each.TimesClosed == 0 ? 1u : 0u);
    Outside().TryCrmCloseOutsideInbox();
    // Rows 2 and 3 closed the item in Act, and the calls above must not close it again; row 1 gets
    // its single close here.
    EXPECT_EQ(released->TimesClosed, 1);
  }
}

TEST_F(OutsideInboxTest, DropsWhatWasUsedBeforeItsTurn) {
  StartToInbox();
  List({Item(1)});
  Refresh();
  Receive(Item(1));
  // The item is used while the service still has it queued. The model goes on recognising the
  // offer until its release, then closes it and forgets it.
  Inbox().RemoveCrmInboxItem(Find(1));
  EXPECT_TRUE(Outside().IsCrmInboxItem("offer1")) << "otherwise it opens as a popup outside of the inbox";
  const auto used = _crms->Release("offer1");
  EXPECT_EQ(used->TimesClosed, 1);
  EXPECT_FALSE(Outside().IsCrmInboxItem("offer1"));
  EXPECT_FALSE(Outside().TryShowCrmInLobby());
}

TEST_F(OutsideInboxTest, PassesOverWhatHasExpiredSince) {
  StartToInbox();
  Receive(Item(1, R"({"type": "coins"})", {{"expires_in", 60}}));
  Receive(Item(2));
  // The item expires in the queue, before its release. It is closed without being opened and does
  // not block item 2 behind it.
  _stage.Wait(60);
  const auto overdue = _crms->Release("offer1");
  _crms->Release("offer2");
  EXPECT_TRUE(Outside().TryShowCrmInLobby());
  EXPECT_THAT(_crms->Opened, ElementsAre(2));
  EXPECT_EQ(overdue->TimesClosed, 1);
}

TEST_F(OutsideInboxTest, HoldsBackWhatArrivesWhileTheInboxIsHidden) {
  StartToInbox();
  Receive(Item(1));
  _stage.Backend().Answer(kOverview, {.Status = 400});
  // The expiry after 1 second triggers an overview request, which now fails and hides the inbox.
  Push("inbox_status_update", Json::Parse(R"({"inbox_status": {"next_item_expires_in": 1}})"));
  _stage.WaitUntil([&] { return !Inbox().IsCrmInboxAvailable(); }, 30);
  EXPECT_TRUE(Outside().IsCrmInboxItem("offer1")) << "otherwise it opens as a popup outside of the inbox";
  Receive(Item(2));
  Receive(Item(3));
  // Items 2 and 3 are held by the model and not queued while the inbox is hidden; item 1 was
  // queued before that and stays.
  EXPECT_THAT(_crms->Added, ElementsAre("offer1"));

  List({Item(2)});
  Refresh();
  // Uses one of the two held items, so that when the inbox returns only item 3 may be added to the
  // queue.
  Inbox().RemoveCrmInboxItem(Find(2));
  _stage.Backend().Answer(kOverview, {.Body = "{}"});
  _stage.WaitUntil([&] { return Inbox().IsCrmInboxAvailable(); }, 60);
  EXPECT_THAT(_crms->Added, ElementsAre("offer1", "offer3"));
  _crms->Release("offer1");
  EXPECT_TRUE(Outside().TryShowCrmInLobby());
}

TEST_F(OutsideInboxTest, EndsTheOpenItemWhenTheClientRestarts) {
  StartToInbox();
  Receive(Item(1));
  const auto open = _crms->Release("offer1");
  ASSERT_TRUE(Outside().TryShowCrmInLobby());
  _stage.Restart();
  _stage.WaitForLobby();
  EXPECT_EQ(open->TimesClosed, 1);
  Receive(Item(2));
  _crms->Release("offer2");
  // Would fail if the model still took item 1 as open after the restart, because one open item
  // blocks the next.
  EXPECT_TRUE(Outside().TryShowCrmInLobby());
}

TEST_F(OutsideInboxTest, ForgetsTheFormerPlayersItems) {
  StartToInbox();
  Receive(Item(1));
  _crms->Release("offer1");
  RestartAs("2002");
  // Item 1 was released but not opened. A change of player drops it from the model altogether,
  // while new items for the next player work as usual.
  EXPECT_FALSE(Outside().IsCrmInboxItem("offer1"));
  EXPECT_FALSE(Outside().TryShowCrmInLobby());
  _stage.Wait(1);
  Receive(Item(3));
  _crms->Release("offer3");
  EXPECT_TRUE(Outside().TryShowCrmInLobby());
}

}  // namespace
}  // namespace qs::inbox
