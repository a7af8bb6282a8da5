/*
 * Follows a time extension from the collected reward to the end of its animation. Collecting a
 * reward records the affected items and fetches the list, and the next list tells how much time
 * was added. Only then are the registered targets called with the extension. A target reports back
 * through AnimationFinished, and the completion event comes once nothing is left to wait for. The
 * counters _events and _completions track the two models separately.
 */
#include "client/features/missions/objective.h"
#include "client/features/rewards/allocated_items/allocated_item_time_extension.h"
#include "client/features/rewards/allocated_items/allocated_item_time_extension_animation_model.h"
#include "client/features/rewards/allocated_items/allocated_items_time_extension_model.h"
#include "client/features/rewards/allocated_items/test/items_test.h"
#include "client/features/rewards/testing/make_rewards.h"

namespace qs::rewards {
namespace {

// The player holds the items 7 and 8, which expire, and 9, which does not. The backend adds 30 minutes to 7 and 8.
class TimeExtensionTest : public ItemsTest {
 protected:
  // Stands in for a timer on screen: it keeps what it was shown, so a test can count the calls and
  // pass the extension on to AnimationFinished.
  struct TimerPresenter final : Object {
    void Show(std::shared_ptr<AllocatedItemTimeExtension> extension) { Shown.push_back(std::move(extension)); }
    std::vector<std::shared_ptr<AllocatedItemTimeExtension>> Shown;
  };

  TimeExtensionTest() {
    StartWith({Item("7", 600), Item("8", 900), Item("9")});
    // Each expiring item gains 1800 seconds: 600 becomes 2400 and 900 becomes 2700.
    _server.Answer(kFetch, {.Body = Body({Item("7", 2400), Item("8", 2700), Item("9")})});
    Extensions().TimeExtensionsUpdated += [this] { ++_events; };
    Animations().AllAnimationsCompleted += [this] { ++_completions; };
  }

  IAllocatedItemsTimeExtensionModel& Extensions() { return Get<IAllocatedItemsTimeExtensionModel>(); }
  IAllocatedItemTimeExtensionAnimationModel& Animations() { return Get<IAllocatedItemTimeExtensionAnimationModel>(); }

  static std::shared_ptr<IReward> RewardFor(std::vector<int> ids,
                                            AllocatedItemType type = AllocatedItemType::ExtraTimeBonus) {
    api::shared::AllocatedItem item;
    item.ItemType = type;
    item.AllocatedItemAffectedIds = std::move(ids);
    return samples::Item(std::move(item));
  }
  void Extend(std::vector<int> ids) { Extensions().AllocatedItemsCollected({RewardFor(std::move(ids))}); }
  // The presenter itself identifies the target, and the same object is later passed to
  // UnRegisterAnimationTarget.
  void Register(TimerPresenter& timer, int itemId) {
    Animations().RegisterAnimationTarget(timer, itemId, {&timer, &TimerPresenter::Show});
  }

  TimerPresenter _first;
  TimerPresenter _second;
  int _events = 0;
  int _completions = 0;
};

TEST_F(TimeExtensionTest, FetchesForAnyItemButRecordsOnlyExtraTime) {
  Extensions().AllocatedItemsCollected({samples::Coins(), nullptr});
  Extensions().AllocatedItemsCollected({RewardFor({7}, AllocatedItemType::Token)});
  EXPECT_EQ(_events, 0);
  ASSERT_TRUE(NextList());
  // Three rewards were passed in but one request went out: coins and null cause no fetch, while
  // the token does, although it is not recorded.
  EXPECT_EQ(_server.Sent(kFetch).size(), 1u);
  EXPECT_TRUE(Extensions().TimeExtensions().empty());
}

TEST_F(TimeExtensionTest, LearnsTheAddedTimeFromTheNextList) {
  const auto objective = std::make_shared<missions::Objective>();
  // Of the four ids one extension remains: 7 is named twice, 9 has no expiry and 55 is not in the
  // list.
  objective->Rewards = {RewardFor({7, 9}), RewardFor({7, 55})};
  _missions->ObjectivesCompleted({objective});
  ASSERT_EQ(Extensions().TimeExtensions().size(), 1u);
  const auto extension = Extensions().TimeExtensions()[0];
  EXPECT_EQ(extension->AffectedItemId, 7);
  EXPECT_FALSE(extension->ExtendedExpireTime);
  EXPECT_EQ(_events, 1);

  ASSERT_TRUE(NextList());
  Pass(100);
  // The original time keeps running down: 600 - 100 = 500. The amount is the difference between
  // the two expiry times, 2400 - 600 = 1800 seconds, and does not change with the clock.
  EXPECT_EQ(extension->OriginalTimeToExpire(), TimeSpan::FromSeconds(500));
  EXPECT_EQ(extension->TimeExtensionAmount(), TimeSpan::FromMinutes(30));
  EXPECT_EQ(_events, 2);
}

TEST_F(TimeExtensionTest, WaitsForAListThatCouldNotBeFetchedAtOnce) {
  _server.AnswerOnce(kFetch, {.Status = 400});
  Extend({7});
  ASSERT_TRUE(Until([&] { return !_server.Sent(kFetch).empty(); }));
  // The extension outlives the failed fetch and takes its amount from whichever list comes next:
  // 660 - 600 = 60 seconds.
  PublishUpdate(Body({Item("7", 660)}));
  EXPECT_EQ(Extensions().TimeExtensions().at(0)->TimeExtensionAmount(), TimeSpan::FromMinutes(1));
}

TEST_F(TimeExtensionTest, CompletesAfterEveryTargetHasAnimatedOnce) {
  Register(_first, 7);
  Extend({7, 8});
  // Registering the same pair again must not lead to a second call, which the single entry in
  // Shown confirms below.
  Register(_first, 7);
  // The animation counts as active from the moment of collecting, although the target is not
  // called before the list arrives.
  EXPECT_TRUE(Animations().HasActiveTimeExtensionAnimation());
  EXPECT_TRUE(_first.Shown.empty());

  ASSERT_TRUE(NextList());
  Register(_second, 8);  // a late target is called at once
  ASSERT_EQ(_first.Shown.size(), 1u);
  ASSERT_EQ(_second.Shown.size(), 1u);

  Animations().AnimationFinished(_first.Shown[0]);
  // Item 8 is still animating, so finishing 7 alone completes nothing.
  EXPECT_EQ(_completions, 0);
  Animations().AnimationFinished(_second.Shown[0]);
  EXPECT_EQ(_completions, 1);
  EXPECT_FALSE(Animations().HasActiveTimeExtensionAnimation());
  EXPECT_TRUE(Extensions().TimeExtensions().empty());
}

TEST_F(TimeExtensionTest, CompletesWhenUnregisteringLeavesNothingToWaitFor) {
  Register(_first, 7);
  Animations().UnRegisterAnimationTarget(_first);
  // Without an extension there was nothing to wait for, so no completion is raised.
  EXPECT_EQ(_completions, 0);

  Register(_first, 7);
  Register(_second, 8);
  Extend({7, 8});
  Animations().UnRegisterAnimationTarget(_first);
  EXPECT_EQ(_completions, 0);
  // With the last target gone nobody can show the waiting extensions, so the wait ends even though
  // the list has not arrived.
  Animations().UnRegisterAnimationTarget(_second);
  EXPECT_EQ(_completions, 1);

  // An extension that only waited is offered again; one whose animation started is not.
  ASSERT_TRUE(NextList());
  Register(_first, 7);
  Animations().UnRegisterAnimationTarget(_first);
  Register(_first, 7);
  EXPECT_EQ(_first.Shown.size(), 1u);
  EXPECT_EQ(_completions, 2);
}

TEST_F(TimeExtensionTest, SkipsATargetThatAnEarlierCallbackUnregistered) {
  // The callback changes the set of targets while the model is calling them. Item 7 comes first,
  // so the target for 8 is gone before its turn and must not be called.
  Animations().RegisterAnimationTarget(_first, 7, [&](const auto& extension) {
    Animations().UnRegisterAnimationTarget(_second);
    Animations().AnimationFinished(extension);
  });
  Register(_second, 8);
  Extend({7, 8});
  ASSERT_TRUE(NextList());
  EXPECT_TRUE(_second.Shown.empty());
  EXPECT_EQ(_completions, 1);
}

TEST_F(TimeExtensionTest, ASoftRestartDropsTheExtensionsAndKeepsTheTargets) {
  Register(_first, 7);
  Extend({7});
  Composition::Reset(*_container);
  EXPECT_FALSE(Animations().HasActiveTimeExtensionAnimation());
  EXPECT_TRUE(_first.Shown.empty());

  // The restart emptied the item list too, so 7 needs its expiry time again before it can be
  // extended. The target is not registered anew.
  StartWith({Item("7", 600)});
  Extend({7});
  ASSERT_TRUE(NextList());
  EXPECT_EQ(_first.Shown.size(), 1u);
}

}  // namespace
}  // namespace qs::rewards
