/*
 * Plays the inbox model against a scripted backend and push server. A typical test starts the
 * client, sets the answers, acts, moves the stage's time on, and then compares the list, the
 * unseen count or the number of requests. The answers have to be set before the step that fetches
 * them. InboxClicks follows a click from its request to the confirmation that arrives by push, and
 * InboxChannel covers opening, losing and changing the channel itself.
 */
#include "api/crm/records.h"
#include "client/core/app/catch_up.h"
#include "client/features/account/authentication_service.h"
#include "client/features/inbox/test/inbox_client.h"

namespace qs::inbox {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using InboxTest = InboxClient;

TEST_F(InboxTest, ListsWhatCanBeUsedByPriority) {
  StartToInbox();
  EXPECT_EQ(*_stage.Backend().Sent(kOverview)[0].Headers.Find("Authorization"), "Bearer bearer");
  // Item 1 has an expiry of -1, which means no end, while item 2 with 0 has already expired. Item
  // 5 has no target and item 6 a null one, so 4, 1 and 3 are left. Item 3 is marked as seen, which
  // makes the unseen count 2.
  List({Item(1, R"({"type": "coins"})", {{"expires_in", -1}}, 5), Item(2, R"({"type": "coins"})", {{"expires_in", 0}}),
        Item(3, R"({"type": "coins"})", {{"expires_in", 30}, {"seen", true}}, 5), Item(4), JsonObject{{"id", 5}},
        Item(6, "null")});
  Refresh();
  EXPECT_THAT(Listed(), ElementsAre(4, 1, 3));
  EXPECT_EQ(Inbox().UnseenCrmCount().Value(), 2);
  EXPECT_EQ(Find(4)->Title() + Find(4)->OfferId(), "Hellooffer4");

  // Item 3 reaches its end after these 30 seconds, whereas item 1 stays because it has none.
  _stage.Wait(30);
  EXPECT_THAT(Listed(), ElementsAre(4, 1)) << "read anew";

  // An answer without a list makes the refresh fail, and the former list must survive that.
  _stage.Backend().Answer(kList, {.Body = "{}"});
  EXPECT_THROW(Refresh(), InvalidOperationException);
  EXPECT_THAT(Listed(), ElementsAre(4, 1));
}

TEST_F(InboxTest, ShowsOrbsLastUnlessThePlayerChooses) {
  StartToInbox();
  const std::string targets = R"("targets": [{"type": "reward_pack", "target_id": 1}, {"type": "coins", "target_id": 2},
      {"type": "reward_pack", "target_id": 3}, {"type": "gems", "target_id": 4}]})";
  // Both items have the same four targets and differ in how they are awarded. For "all", the two
  // reward packs move behind the coins and gems, with 1 still before 3. For "user_choice" the
  // order stays as sent.
  List({Item(1, R"({"type": "multiple", "target_to_award": "all", )" + targets),
        Item(2, R"({"type": "multiple", "target_to_award": "user_choice", )" + targets)});
  Refresh();
  const auto order = [&](int id) {
    std::string ids;
    for (const auto& each : Find(id)->Targets()) ids += std::to_string(each->TargetId);
    return ids;
  };
  EXPECT_EQ(order(1), "2413");
  EXPECT_EQ(order(2), "1234");

  const auto chosen = Find(2);
  // Index 3 picks the fourth target, whose ID is 4. Index 9 lies beyond the list, and the request
  // then carries 0.
  for (const auto& [index, target] : {std::pair(3, "4"), std::pair(9, "0")}) {
    chosen->SetUserChoiceIndex(index);
    Inbox().CrmInboxItemClicked(chosen, false).Ignore();
    _stage.Step(3);
    EXPECT_EQ(_stage.Backend().Sent(kClick).back().Parameter("target_id"), target);
  }
}

TEST_F(InboxTest, RemovesExpiredItemsOnTime) {
  StartToInbox();
  List({Item(1, R"({"type": "coins"})", {{"expires_in", 20}}), Item(2)});
  Refresh();
  // The push sets the time of the next overview request as well as the count, so the test can look
  // just before and just after the 20 seconds.
  Push("inbox_status_update", Json::Parse(R"({"inbox_status": {"unseen_item_count": 2, "next_item_expires_in": 20}})"));
  EXPECT_EQ(Inbox().UnseenCrmCount().Value(), 2);
  const std::size_t before = Count(kOverview);
  _stage.Backend().Answer(kOverview, {.Body = R"({"unseen_item_count": 1})"});
  _stage.Wait(19);
  EXPECT_EQ(Count(kOverview), before);
  _stage.Wait(2);
  // One request and no more: the expiry must not lead to a series of them.
  EXPECT_EQ(Count(kOverview), before + 1);
  EXPECT_EQ(Inbox().UnseenCrmCount().Value(), 1);
  EXPECT_THAT(Listed(), ElementsAre(2));
}

TEST_F(InboxTest, ShowsNoCountOfItemsThatItHasNotFetched) {
  StartToInbox();
  std::vector<int> counts;
  Inbox().UnseenCrmCount().OnChange += [&](int count) { counts.push_back(count); };
  _stage.Backend().Answer(kOverview, {.Body = R"({"unseen_item_count": 6})"});
  // The expiry after 1 second makes the model read the overview again. The listener must hear of
  // the 6 from there and of no other number, neither the 7 in this push nor a count taken from a
  // list.
  Push("inbox_status_update", Json::Parse(R"({"inbox_status": {"unseen_item_count": 7, "next_item_expires_in": 1}})"));
  _stage.Wait(3);
  EXPECT_THAT(counts, ElementsAre(6));
}

TEST_F(InboxTest, CountsAnItemAsSeenOnceTheBackendDoes) {
  StartToInbox();
  List({Item(1), Item(2)});
  Refresh();
  // The request succeeds here but its answer does not include the item, so the item still counts
  // as unseen. The second attempt returns item 1 as seen, and the count drops from 2 to 1.
  _stage.Backend().AnswerOnce(kSeen, {.Body = R"({"items": []})"});
  Inbox().MarkCrmInboxItemAsSeen(1).Ignore();
  _stage.Wait(1);
  EXPECT_EQ(Inbox().UnseenCrmCount().Value(), 2);

  const Json seen = JsonObject{{"items", JsonArray{Item(1, R"({"type": "coins"})", {{"seen", true}})}}};
  _stage.Backend().Answer(kSeen, {.Body = seen.ToString()});
  Inbox().MarkCrmInboxItemAsSeen(1).Ignore();
  _stage.Wait(1);
  EXPECT_EQ(Inbox().UnseenCrmCount().Value(), 1);
  EXPECT_TRUE(Find(1)->Seen());
  EXPECT_EQ(_stage.Backend().Sent(kSeen).back().Parameter("ids[]"), "1");
}

class InboxClicks : public InboxClient {
 protected:
  void Begin() {
    StartToInbox();
    List({Item(1, R"({"type": "coins", "target_id": 11, "token": "secret"})"), Item(2)});
    Refresh();
  }
  // This is a plain function and not a coroutine, so the caller gets the model's own task and can
  // check whether it is done, failed or cancelled. The steps let the request go out first, which
  // is why tests can read it from the backend right after the call.
  Task<ICrmInboxModel::Item> Click(int id) {
    const auto click = Inbox().CrmInboxItemClicked(Find(id), false);
    click.Ignore();
    _stage.Step(3);
    return click;
  }
  // Sends what the backend pushes when it has carried out a click. With isRemoved the item is used
  // up; without it the item stays in the inbox. The short wait gives the model time to handle the
  // push.
  void Confirm(int id, bool isRemoved = false) {
    Push("item_processed", JsonObject{{"id", id}, {"remove", isRemoved}});
    _stage.Wait(0.5f);
  }
};

TEST_F(InboxClicks, EndWithTheirConfirmation) {
  Begin();
  const auto click = Click(1);
  const SentRequest sent = _stage.Backend().Sent(kClick).back();
  EXPECT_EQ(sent.Parameter("target_id") + sent.Parameter("token"), "11secret");
  // The request has been answered by now, but the click stays open until the push confirms it.
  _stage.Wait(5);
  EXPECT_FALSE(click.IsDone());
  Confirm(1, true);
  ASSERT_TRUE(click.IsDone());
  const auto item = click.Result();
  // The confirmation only marks the item. It leaves the list when RemoveCrmInboxItem is called,
  // which also raises the event.
  EXPECT_TRUE(item->NeedsToBeRemoved());

  std::vector<std::string> removed;
  Inbox().InboxItemRemoved += [&](const auto& each) { removed.push_back(each->OfferId()); };
  Inbox().RemoveCrmInboxItem(item);
  EXPECT_THAT(removed, ElementsAre("offer1"));
  EXPECT_THAT(Listed(), ElementsAre(2));
}

TEST_F(InboxClicks, KeepTheirItemUntilItsViewRemovesIt) {
  Begin();
  // The end after 3 seconds falls within the click, so the test covers two reasons to drop the
  // item: its own expiry and its absence from the new list. Neither may take effect while the
  // click is open.
  List({Item(1, R"({"type": "coins"})", {{"expires_in", 3}}), Item(2)});
  Refresh();
  Find(1)->SetUserChoiceIndex(2);
  const auto click = Click(1);
  List({Item(2)});  // the backend has carried out the click
  Refresh();
  _stage.Wait(5);
  // The kept item moves behind those that the backend still lists.
  EXPECT_THAT(Listed(), ElementsAre(2, 1)) << "its end no longer matters";
  Confirm(1, true);
  ASSERT_TRUE(click.IsDone());
  // The player's choice has to outlast the refreshes, since the result is what the view goes on to
  // use.
  EXPECT_EQ(click.Result()->UserChoiceIndex(), 2);
  Refresh();
  EXPECT_THAT(Listed(), ElementsAre(2, 1)) << "its view shows what it pays";
  Inbox().RemoveCrmInboxItem(click.Result());
  Refresh();
  EXPECT_THAT(Listed(), ElementsAre(2));
}

TEST_F(InboxClicks, LeaveAnItemThatStaysToItsEndAndToTheList) {
  Begin();
  List({Item(1, R"({"type": "coins"})", {{"expires_in", 20}}), Item(2)});
  Refresh();
  Click(1).Ignore();
  // Confirmed without removal, so the item is no longer held back and the usual rules apply again:
  // item 1 goes at its end after 20 seconds, and item 2 goes when the list no longer has it.
  Confirm(1);
  _stage.Wait(21);
  EXPECT_THAT(Listed(), ElementsAre(2));

  Click(2).Ignore();
  Confirm(2);
  List({});
  Refresh();
  EXPECT_THAT(Listed(), IsEmpty());
}

TEST_F(InboxClicks, SucceedAlthoughAResponseIsLost) {
  Begin();
  // A 500 leaves open whether the click was carried out, so the model keeps waiting for the push.
  // Compare the 404 below, which ends the click at once.
  _stage.Backend().Answer(kClick, {.Status = 500});
  _stage.Backend().Answer("POST /api/game_updates", {.Status = 400});
  const auto click = Click(1);
  Refresh();
  EXPECT_FALSE(click.IsDone());
  Confirm(1);
  _stage.WaitUntil([&] { return click.IsDone(); }, 60);
  EXPECT_EQ(click.Result()->InboxItemId(), 1);
}

TEST_F(InboxClicks, EndWithAnErrorIfNothingConfirmsThem) {
  Begin();
  const auto late = Click(1);
  // Just past the limit for a confirmation, which lies between the 5 seconds that other tests wait
  // and these 21.
  _stage.Wait(21);
  EXPECT_EQ(MessageOf(late.Failure()), "Crm Inbox Model click event timed out");

  const auto other = Click(2);
  // A late confirmation for item 1 arrives while item 2 is waiting. Confirmations are matched by
  // item ID, so it must not end the wrong click.
  Confirm(1, true);
  EXPECT_FALSE(other.IsDone()) << "only the first item was confirmed";
  Confirm(2);
  EXPECT_EQ(other.Result()->InboxItemId(), 2);
}

TEST_F(InboxClicks, EndAtOnceIfTheBackendRefusesThem) {
  Begin();
  // Applies to one request, so the second click on the same item gets the usual answer and shows
  // that a refusal leaves nothing behind.
  _stage.Backend().AnswerOnce(kClick, {.Status = 404});
  const auto click = Click(1);
  _stage.Wait(2);
  EXPECT_TRUE(click.IsFailed());
  const auto other = Click(1);
  Confirm(1);
  EXPECT_EQ(other.Result()->InboxItemId(), 1);
}

TEST_F(InboxClicks, AreNotSentAfterTheErrorWhenTheNetworkReturns) {
  Begin();
  // The ping fails too, so the client sees the network as lost and not just one request.
  for (const char* each : {kClick, "GET /api/ping"}) _stage.Backend().Answer(each, {.Fault = Mishap::Drop});
  const auto click = Click(1);
  _stage.Wait(25);
  ASSERT_TRUE(click.IsFailed());
  const std::size_t before = Count(kClick);
  for (const char* each : {kClick, "GET /api/ping"}) _stage.Backend().Answer(each, {.Body = "{}"});
  _stage.Wait(60);
  // The caller has been told that the click failed. If it were sent now, the item would be used
  // without anybody expecting it.
  EXPECT_EQ(Count(kClick), before);
}

TEST_F(InboxClicks, PayAlthoughNoViewWaitsForThem) {
  Begin();
  // Three ways in which the wait ends before the confirmation comes. The rows share one client,
  // and the refresh at the start of the loop brings item 1 back, because the scripted backend
  // still lists it.
  const struct {
    const char* What;
    std::function<void()> StopWaiting;
  } table[] = {
      {"too late", [&] { _stage.Wait(21); }},
      {"the view is closed", [&] { Inbox().CancelItemClickedTaskIfNeeded(); }},
      {"the client has restarted",
       [&] {
         _stage.Restart();
         _stage.WaitForLobby();
       }},
  };
  for (const auto& each : table) {
    SCOPED_TRACE(each.What);
    Refresh();
    const auto click = Click(1);
    each.StopWaiting();
    ASSERT_TRUE(click.IsDone());
    // Lets requests caused by the row itself, such as those of the restart, finish before they are
    // counted.
    _stage.Wait(5);
    const std::size_t before = Count(kRewards);
    Confirm(1, true);
    // With no view left to call RemoveCrmInboxItem, the confirmation itself takes the item off the
    // list, and the rewards are fetched after it.
    EXPECT_THAT(Listed(), ElementsAre(2));
    _stage.WaitUntil([&] { return Count(kRewards) > before; });
    _stage.Wait(5);
  }
}

TEST_F(InboxClicks, AreCancelledByTheNextOneAndByARestart) {
  Begin();
  const auto first = Click(1);
  const auto second = Click(2);
  // One click can be open at a time: the second cancels the first instead of queueing behind it.
  EXPECT_TRUE(first.IsCancelled());
  _stage.Restart();
  _stage.WaitForLobby();
  EXPECT_TRUE(second.IsCancelled());
}

class InboxChannel : public InboxClient {};

TEST_F(InboxChannel, IsNotOpenedWithoutTheExperiment) {
  // Must come before the start, since the client decides during startup whether to ask for the
  // channel's settings.
  JoinExperiment("default");
  _stage.StartToLobby();
  _stage.Wait(5);
  EXPECT_EQ(Count(kSettings) + Count(kOverview), 0u);
  EXPECT_FALSE(Inbox().IsCrmInboxAvailable());
}

TEST_F(InboxChannel, IsTriedAgainAfterAFailure) {
  // Two different failures in a row, a body without settings and then an error status. After these
  // the backend gives its usual answer, so a later attempt succeeds.
  _stage.Backend().AnswerOnce(kSettings, {.Body = "{}"});
  _stage.Backend().AnswerOnce(kSettings, {.Status = 400});
  _stage.StartToLobby();
  _stage.Wait(1);
  EXPECT_FALSE(Inbox().IsCrmInboxAvailable());
  _stage.Restart();
  _stage.WaitUntil([&] { return Inbox().UnseenCrmCount().Value() == 7; });
  EXPECT_TRUE(Inbox().IsCrmInboxAvailable());

  // A restart for the same player keeps the open channel, so the settings are not requested again,
  // but the overview is read anew.
  const std::size_t settings = Count(kSettings), overviews = Count(kOverview);
  _stage.Restart();
  _stage.WaitForLobby();
  _stage.Wait(1);
  EXPECT_EQ(Count(kSettings), settings) << "it is still open";
  EXPECT_GT(Count(kOverview), overviews);
}

TEST_F(InboxChannel, ShowsTheInboxOnceItOpens) {
  _stage.PushServer().SetOpening(PushScript::Opening::Refuse);
  _stage.StartToLobby();
  _stage.WaitUntil([&] { return !Inbox().IsCrmInboxAvailable(); });
  _stage.PushServer().SetOpening(PushScript::Opening::Accept);
  // The inbox has to appear without a restart, through the model's own further attempts.
  _stage.WaitUntil([&] { return Inbox().IsCrmInboxAvailable() && Inbox().UnseenCrmCount().Value() == 7; }, 30);
  _stage.Restart();
  _stage.WaitForLobby();
  _stage.Wait(1);
  EXPECT_TRUE(Inbox().IsCrmInboxAvailable());
}

TEST_F(InboxChannel, HidesTheInboxOnlyUntilTheOverviewArrives) {
  StartToInbox();
  std::vector<bool> availability;
  Inbox().IsCrmInboxAvailableUpdated += [&] { availability.push_back(Inbox().IsCrmInboxAvailable()); };
  // The overview needs a token, so a failure of either request stops it. Clearing the token forces
  // the second kind, and the expiry in the push triggers the request.
  for (const char* each : {kOverview, "GET /api/auth"}) {
    SCOPED_TRACE(each);
    availability.clear();
    _stage.Get<account::IAuthenticationService>().ClearToken();
    _stage.Backend().AnswerOnce(each, {.Status = 400});
    Push("inbox_status_update", Json::Parse(R"({"inbox_status": {"next_item_expires_in": 1}})"));
    _stage.WaitUntil([&] { return availability.size() == 2; }, 30);
    // Exactly two changes: hidden at the failure and shown again once a later attempt succeeds.
    // The two rows start from the same state because of that.
    EXPECT_THAT(availability, ElementsAre(false, true));
  }
}

TEST_F(InboxChannel, MakesUpForWhatItMissedWhileClosed) {
  StartToInbox();
  Refresh();
  _stage.Backend().Answer(kOverview, {.Body = R"({"unseen_item_count": 1})"});
  List({Item(1)});
  // Nothing is pushed about the new list, so the model can learn of it only by fetching it after
  // the channel has opened again.
  for (const auto& each : Channels()) each->End(Parting::Drop);
  int lists = 0;
  Inbox().InboxItems().OnChange += [&](const auto&) { ++lists; };
  _stage.WaitUntil([&] { return Listed().size() == 1; }, 30);

  const std::size_t fetched = Count(kList);
  // The second loss brings the same list. It is fetched, but OnChange must stay silent.
  for (const auto& each : Channels()) each->End(Parting::Drop);
  _stage.WaitUntil([&] { return Count(kList) > fetched; }, 30);
  _stage.Wait(1);
  EXPECT_EQ(lists, 1) << "the same list would reset an open menu";
}

TEST_F(InboxChannel, BelongsToThePlayer) {
  StartToInbox();
  List({Item(1)});
  Refresh();
  _stage.Backend().Answer(kOverview, {.Body = R"({"unseen_item_count": 0})"});
  RestartAs("2002");
  _stage.Wait(2);
  EXPECT_THAT(Listed(), IsEmpty());
  EXPECT_EQ(Inbox().UnseenCrmCount().Value(), 0);

  const Json update = Json::Parse(R"({"inbox_status": {"unseen_item_count": 3}})");
  // An update on the former player's channel must not change the count; the same update on the
  // current channel sets it to 3.
  PushTo("inbox-1001", "inbox_status_update", update);
  EXPECT_EQ(Inbox().UnseenCrmCount().Value(), 0);
  Push("inbox_status_update", update);
  EXPECT_EQ(Inbox().UnseenCrmCount().Value(), 3);

  const std::size_t settings = Count(kSettings);
  JoinExperiment("default");
  RestartAs("3003");
  _stage.Wait(2);
  EXPECT_EQ(Count(kSettings), settings) << "this player has no inbox";
  // Besides asking for no settings, the client has to give up the channel that the player before
  // had open.
  EXPECT_THAT(Channels(), IsEmpty());
}

}  // namespace
}  // namespace qs::inbox
