/*
 * Drives the real models with scripted server answers and a controlled clock, and checks what a
 * list, a removal or the end of a period does to the items and boosts. A test publishes a starting
 * list, sets the answers, makes a call and then waits with NextList or Until, because the answers
 * come later. Ids joins the ids in list order, so one string such as CAB checks content and order
 * together. The update and expiry counters live in the base fixture and keep counting through a
 * test.
 */
#include "base/promise_bridge.h"
#include "client/features/rewards/allocated_items/test/items_test.h"
#include "client/features/rewards/allocated_items/zarnel_boosts_model.h"

namespace qs::rewards {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

class AllocatedItemsTest : public ItemsTest {
 protected:
  static constexpr const char* kSeen = "PUT /api/allocated_items/update_seen";

  // The handler captures this, so the destructor must take it off again before the members go.
  AllocatedItemsTest() { UnobservedTaskFailures() += _noteFailure; }
  ~AllocatedItemsTest() override { UnobservedTaskFailures() -= _noteFailure; }

  std::vector<std::exception_ptr> _failures;
  const Callback<std::exception_ptr> _noteFailure = [this](std::exception_ptr each) { _failures.push_back(each); };
};

TEST_F(AllocatedItemsTest, ReplacesTheListOnlyWithAListAndDropsItAtARestart) {
  // The list is sorted by the soonest expiry: C at 60, A at 300, then B, which has none. The null
  // entry is dropped.
  StartWith({Item("A", 300), Item("B"), nullptr, Item("C", 60)});
  EXPECT_EQ(Ids(), "CAB");
  // An update without a list leaves the items alone and raises no event, whereas an empty list
  // clears them.
  PublishUpdate("{}");
  EXPECT_EQ(Ids(), "CAB");
  EXPECT_EQ(_updates, 1);
  PublishUpdate(Body({}));
  EXPECT_EQ(Ids(), "");
  EXPECT_EQ(_updates, 2);

  StartWith({Item("A", 1)});
  Composition::Reset(*_container);
  EXPECT_EQ(Ids(), "");
  EXPECT_TRUE(Get<IZarnelBoostsModel>().ZarnelBoosts().empty());
  // A would have expired after 1 second, so a count of 0 shows that its alarm went with the
  // restart.
  Pass(2);
  EXPECT_EQ(_expiries, 0);
}

TEST_F(AllocatedItemsTest, CountsTheSecondsLeftOnTheGameClock) {
  StartWith({Item("A", 5.5, "by_date"), Item("B", 4e9, "by_schedule"), Item("C")});
  const auto left = [&](int index) { return Items().AllocatedItems().at(index)->GetSecondsToExpire(); };
  // Fractions are cut towards zero: 5.5 gives 5, and after 10 seconds -4.5 gives -4. The 4e9
  // seconds of B do not fit in 32 bits and are capped.
  EXPECT_EQ(left(0), 5);
  EXPECT_EQ(left(1), INT32_MAX);
  EXPECT_EQ(left(2), std::nullopt);
  Pass(10);
  EXPECT_EQ(left(0), -4);
  // The resync moves the clock back to 2 seconds after the start, so 5.5 - 2 = 3.5 gives 3.
  GameTime().Resync(_start + TimeSpan::FromSeconds(2));
  EXPECT_EQ(left(0), 3);
  // A passed its date during the test, yet no expiry was raised: an item that expires by date sets
  // no alarm.
  EXPECT_EQ(_expiries, 0);
}

TEST_F(AllocatedItemsTest, FetchesTheListWhenTheSoonestPeriodEnds) {
  _server.Answer(kFetch, {.Body = Body({Item("C", 90)})});
  StartWith({Item("A", 10)});
  // The new list replaces the alarm at 10 with one at 60 for B. D ends sooner, at 20, but by date,
  // so it does not count.
  PublishUpdate(Body({Item("C", 90), Item("B", 60), Item("D", 20, "by_date")}));
  Pass(59);
  EXPECT_EQ(_expiries, 0);
  Pass(1);
  EXPECT_EQ(_expiries, 1);
  ASSERT_TRUE(NextList());
  EXPECT_EQ(Ids(), "C");
  ASSERT_EQ(_server.Sent(kFetch).size(), 1u);
  EXPECT_THAT(_server.Sent(kFetch)[0].Body, HasSubstr("allocated_items=true"));

  PublishUpdate(Body({Item("E")}));  // sets no alarm, so the one for C stays
  _server.Answer(kFetch, {.Body = Body({})});
  // 60 seconds have passed already, so 30 more reach the 90 of C.
  Pass(30);
  EXPECT_EQ(_expiries, 2);
  ASSERT_TRUE(NextList());

  // F ended 1 second after the start and the clock is at 90, so the alarm is due on the next
  // frame.
  PublishUpdate(Body({Item("F", 1)}));  // already over
  Frame();
  EXPECT_EQ(_expiries, 3);
  ASSERT_TRUE(NextList());
}

TEST_F(AllocatedItemsTest, WaitsForTheLastFractionOfASecond) {
  _server.Answer(kFetch, {.Body = Body({})});
  StartWith({Item("A", 10)});
  // After 0.25 seconds A has 9.75 left. An alarm set for the whole seconds, 9, would ring at 9.25,
  // before the check at 9.75 below.
  Pass(0.25);
  PublishUpdate(Body({Item("A", 10)}));
  Pass(9.5);
  ASSERT_EQ(_expiries, 0);
  Pass(0.5);
  EXPECT_EQ(_expiries, 1);
  ASSERT_TRUE(NextList());
}

TEST_F(AllocatedItemsTest, SettlesTheFetchsPromiseAfterTheList) {
  StartWith({Item("A")});
  _server.Answer(kFetch, {.Body = Body({Item("B")})});
  // The single answer is used up first, so the first fetch fails and the second gets B.
  _server.AnswerOnce(kFetch, {.Status = 400});
  EXPECT_NE(FailureOf(ToTask(Items().UpdateAllocatedItems())), nullptr);
  EXPECT_EQ(Ids(), "A");

  std::string seen;
  // The ids are read inside the callback, which shows that the new list is in place before the
  // promise settles.
  Items().UpdateAllocatedItems()->Then([&] { seen = Ids(); });
  ASSERT_TRUE(Until([&] { return !seen.empty(); }));
  EXPECT_EQ(seen, "B");
}

TEST_F(AllocatedItemsTest, RemovesItemsByTypeAndName) {
  using enum AllocatedItemType;
  // Removing a type that no item has, as with Token, still raises one update. The third case takes
  // the name red from A, an item that the same call removes. The exclusion keeps the red free
  // spins and removes the blue one.
  const std::pair<std::function<void()>, const char*> cases[] = {
      {[&] { Items().RemoveAllItems(FreeSpins); }, "D"},
      {[&] { Items().RemoveAllItems(Token); }, "ABCD"},
      {[&] { Items().RemoveAllItems(FreeSpins, Items().AllocatedItems()[0]->GetInternalName()); }, "BD"},
      {[&] { Items().RemoveAllItemsWithExclusion(FreeSpins, {"red"}); }, "ACD"},
  };
  for (const auto& [remove, rest] : cases) {
    StartWith({Item("A", {}, "never", "free_spins", "red"), Item("B", {}, "never", "free_spins", "blue"),
               Item("C", {}, "never", "free_spins", "red"), Item("D", {}, "never", "label", "blue")});
    _updates = 0;
    remove();
    EXPECT_EQ(Ids(), rest);
    EXPECT_EQ(_updates, 1);
  }
}

// The player uses one of his free spins while the list is on its way.
TEST_F(AllocatedItemsTest, LetsTheBackendSayWhatIsLeftAfterARemoval) {
  const Json used = Item("A", {}, "never", "free_spins"), other = Item("B", {}, "never", "free_spins");
  StartWith({used, other});
  _server.Answer(kFetch, {.Body = Body({other})});
  // The fetch already under way gets this outdated list, which still holds the used item. The next
  // one gets the list without it.
  _server.AnswerOnce(kFetch, {.Body = Body({used, other})});
  Items().UpdateAllocatedItems();
  Items().RemoveAllItems(AllocatedItemType::FreeSpins);
  EXPECT_EQ(Ids(), "");
  EXPECT_EQ(_catchUp->ItemFetches, 1);
  // The first update after the removal already shows B alone, so the outdated answer never reached
  // the list.
  ASSERT_TRUE(NextList());
  EXPECT_EQ(Ids(), "B");
}

TEST_F(AllocatedItemsTest, MarksItemsAsSeenAndTakesTheResponsesList) {
  StartWith({Item("12"), Item("7"), Item("")});
  _server.Answer(kSeen, {.Body = Body({Item("7")})});
  Items().UpdateAllocatedItemsSeen(Items().AllocatedItems());
  ASSERT_TRUE(NextList());
  EXPECT_EQ(Ids(), "7");
  // The items have no expiry and keep their order. An empty id is sent as 0.
  EXPECT_THAT(_server.Sent(kSeen).at(0).Query, ElementsAre(Pair("item_ids[]", "12"), Pair("item_ids[]", "7"),
                                                           Pair("item_ids[]", "0"), Pair("api_token", "token")));
}

TEST_F(AllocatedItemsTest, KeepsTheListWhenMarkingAsSeenFails) {
  StartWith({Item("1"), Item("x")});
  const AllocatedItemList first = {Items().AllocatedItems()[0]};
  // Were a request sent, this answer would empty the list. The id x is not a number, so the call
  // fails with a FormatException instead.
  _server.Answer(kSeen, {.Body = Body({})});
  Items().UpdateAllocatedItemsSeen(Items().AllocatedItems());
  ASSERT_TRUE(Until([&] { return _failures.size() == 1; }));
  EXPECT_NE(As<FormatException>(_failures[0]), nullptr);

  _server.AnswerOnce(kSeen, {.Status = 400});
  // The item with the id 1 passes the conversion, so this time the failure comes from the server's
  // status.
  Items().UpdateAllocatedItemsSeen(first);
  ASSERT_TRUE(Until([&] { return _failures.size() == 2; }));
  EXPECT_EQ(Ids(), "1x");
}

class ZarnelBoostsTest : public ItemsTest {
 protected:
  IZarnelBoostsModel& Boosts() { return Get<IZarnelBoostsModel>(); }
};

TEST_F(ZarnelBoostsTest, PicksTheBoostsFromTheItems) {
  StartWith({Item("A", 60, "within_period", "label")});
  EXPECT_EQ(IdsOf(Boosts().ZarnelBoosts()), "");
  EXPECT_EQ(Boosts().CurrentZarnelBoost(), nullptr);
  EXPECT_EQ(Boosts().GetLongestBoost(), nullptr);

  _server.Answer(kFetch, {.Body = Body({Item("B", 3600), Item("C", 120), Item("D", 3600), Item("E")})});
  Boosts().QueryZarnelBoosts();
  ASSERT_TRUE(NextList());
  // B and D end at the same moment and keep their order. E has no expiry, so it comes last in the
  // list and cannot be the longest; of the tied pair the first, B, wins.
  EXPECT_EQ(IdsOf(Boosts().ZarnelBoosts()), "CBDE");
  EXPECT_EQ(IdsOf({Boosts().CurrentZarnelBoost(), Boosts().GetLongestBoost()}), "CB");
}

TEST_F(ZarnelBoostsTest, TicksOnlyWhileABoostHasAPeriod) {
  int ticks = 0;
  Boosts().OnBoostsUpdated += [&] { ++ticks; };
  // The published list raises one event in each case. Only the boost with a period adds one for
  // each of the two frames, which makes 3.
  const std::pair<Json, int> cases[] = {
      {Item("A", 60), 3}, {Item("B", 60, "by_date"), 1}, {Item("C", 60, "within_period", "label"), 1}};
  for (const auto& [item, expected] : cases) {
    ticks = 0;
    StartWith({item});
    Frame();
    Frame();
    EXPECT_EQ(ticks, expected) << item.ToString();
  }
}

}  // namespace
}  // namespace qs::rewards
