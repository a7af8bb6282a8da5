/*
 * Checks when observable properties notify their listeners, in what order and with which values.
 * The properties in `collections` have an OnChange event, those in `bindings` take listeners
 * through Bind and can hold changes back. Listeners mostly append what they hear to a string, so
 * one comparison covers calls, order and values. That string often grows through a test, so later
 * expectations depend on the earlier steps.
 */
#include <gtest/gtest.h>

#include <limits>
#include <memory>
#include <optional>
#include <string>

#include "base/bindings/bindable_property.h"
#include "base/collections/bindable_property.h"
#include "base/collections/mutable_stack.h"

namespace qs {
namespace {

enum class Tier { Bronze, Gold = 5 };

// Sets the property twice and records which of the sets notify a listener.
template <template <class> class Property, class T>
std::string Heard(T first, T again) {
  // Starts with the default of T, so the first Set is compared with that. The bar closes each Set:
  // "|x|" means that the first was silent and the second notified.
  Property<T> property;
  std::string heard;
  const auto hear = [&](T) { heard += "x"; };
  if constexpr (requires { property.OnChange; }) {
    property.OnChange += hear;
  } else {
    // False leaves out the immediate call, which would put an "x" before the first Set.
    property.Bind(Callback<T>(hear), false);
  }
  for (const T& each : {first, again}) {
    property.Set(each);
    heard += "|";
  }
  return heard;
}

TEST(BindableProperty, KnowsWhatIsAChange) {
  using Number = std::optional<int>;
  using Record = std::shared_ptr<const std::string>;
  const auto record = std::make_shared<const std::string>("gold");
  const auto equal = std::make_shared<const std::string>("gold");
  const float none = std::numeric_limits<float>::quiet_NaN();

  using collections::MutableBindableProperty;
  EXPECT_EQ((Heard<MutableBindableProperty, bool>(false, true)), "|x|");
  // The first NaN differs from the initial 0. The second is no change, although NaN == NaN is
  // false in C++.
  EXPECT_EQ((Heard<MutableBindableProperty, float>(none, none)), "x||");
  EXPECT_EQ((Heard<MutableBindableProperty, Tier>(Tier::Gold, Tier::Gold)), "x||");
  const DateTime utc(5, DateTimeKind::Utc);
  const DateTime local(5, DateTimeKind::Local);
  // Only the kind differs, and that doesn't count as a change.
  EXPECT_EQ((Heard<MutableBindableProperty, DateTime>(utc, local)), "x||");
  EXPECT_EQ((Heard<MutableBindableProperty, Record>(record, record)), "x||");
  // Shared pointers are compared by address, so the same text in another object is a change.
  EXPECT_EQ((Heard<MutableBindableProperty, Record>(record, equal)), "x|x|");

  // Only the property in `collections` treats setting null over null as a change.
  EXPECT_EQ((Heard<MutableBindableProperty, Number>(std::nullopt, std::nullopt)), "x|x|");
  EXPECT_EQ((Heard<MutableBindableProperty, Record>(nullptr, nullptr)), "x|x|");
  EXPECT_EQ((Heard<bindings::BindableProperty, Number>(std::nullopt, std::nullopt)), "||");
  EXPECT_EQ((Heard<bindings::BindableProperty, Record>(nullptr, record)), "|x|");
  // -0.0 equals the initial 0.0 and stays silent.
  EXPECT_EQ((Heard<bindings::BindableProperty, float>(-0.0f, none)), "|x|");
}

class TopBar : public Object {
 public:
  void Show(std::int64_t balance) { Shown += std::to_string(balance) + " "; }
  void ShowChange(std::int64_t balance, std::int64_t old) {
    Shown += std::to_string(old) + ">" + std::to_string(balance) + " ";
  }
  void Refresh() { Shown += "refresh "; }

  std::string Shown;
};

TEST(BindableProperty, TellsItsListenersWithTheValueOfTheirNotification) {
  collections::MutableBindableProperty<std::int64_t> balance(3);
  const auto topBar = Make<TopBar>();
  balance.AddListenerAndCallIt({topBar.get(), &TopBar::Show});
  balance.OnChange += [&](std::int64_t value) {
    // Changes the value in the middle of a notification. Set(4) shows 4, then the nested Set(5)
    // tells both Show listeners, and only then does the outer round go on with its own 4, although
    // the value is 5 by now.
    if (value == 4) balance.Set(5);
  };
  balance.OnChange += {topBar.get(), &TopBar::Show};
  balance.Set(4);
  EXPECT_EQ(topBar->Shown, "3 4 5 5 4 ");
  EXPECT_EQ(balance.Value(), 5);
  EXPECT_EQ(balance.ToString(), "Type: long Bound by: 3 Value: 5");

  // Show is subscribed twice and this removes one of the two, so 6 appears once.
  balance.OnChange -= {topBar.get(), &TopBar::Show};
  balance.Set(6);
  EXPECT_EQ(topBar->Shown, "3 4 5 5 4 6 ");

  balance.FlushListeners();
  balance.OnChange += [](std::int64_t) -> void { throw IoException("no"); };
  balance.OnChange += {topBar.get(), &TopBar::Show};
  EXPECT_THROW(balance.Set(7), IoException);
  // The value is stored before the listeners run, so it stays 7 when one throws. The listener
  // after the throwing one isn't reached.
  EXPECT_EQ(balance.Value(), 7);
  EXPECT_EQ(topBar->Shown, "3 4 5 5 4 6 ");
}

TEST(BindableProperty, FollowsAnotherUntilUnboundOrGone) {
  using Name = std::optional<int>;
  collections::MutableBindableProperty<Name> source(7);
  collections::BindableProperty<Name> follower;
  std::string heard;
  follower.OnChange += [&](Name value) { heard += value ? std::to_string(*value) + " " : "none "; };
  follower.BindTo(source);
  EXPECT_EQ(follower.Value(), 7);
  // Binding replaced the empty value with 7 without a notification. The second BindTo below
  // replaces 8 with the source's empty value, and that one is heard.
  EXPECT_EQ(heard, "");
  source.Set(8);
  follower.UnbindFrom(source);
  source.Set(std::nullopt);
  EXPECT_EQ(heard, "8 ");
  follower.BindTo(source);
  EXPECT_EQ(heard, "8 none ");
  {
    collections::BindableProperty<Name> shortLived;
    // Destroyed while still bound. The source must not reach it with the 9 that follows.
    shortLived.BindTo(source);
  }
  source.Set(9);
  EXPECT_EQ(heard, "8 none 9 ");
}

TEST(BindableProperty, AResetIsSilentButCountsForTheNextChange) {
  collections::ResettableMutableBindableProperty<std::int64_t> stars(12);
  const auto topBar = Make<TopBar>();
  stars.OnChange += {topBar.get(), &TopBar::Show};
  stars.ResetValue();
  EXPECT_EQ(stars.Value(), 0);
  // Already 0 after the reset, so nothing changes. Setting 12 again does notify, because it is
  // compared with the 0 and not with the value before the reset.
  stars.Set(0);
  EXPECT_EQ(topBar->Shown, "");
  stars.Set(12);
  // Notifies without a change of value, hence the second 12.
  stars.SetIsChanged();
  EXPECT_EQ(topBar->Shown, "12 12 ");
}

TEST(BindableProperty, TellsThreeKindsOfListenersInTurn) {
  bindings::BindableProperty<std::int64_t> xp(5);
  const bindings::IBindableProperty<std::int64_t>& readOnly = xp;
  const auto topBar = Make<TopBar>();
  readOnly.Bind({topBar.get(), &TopBar::ShowChange});
  readOnly.Bind({topBar.get(), &TopBar::Show});
  readOnly.Bind({topBar.get(), &TopBar::Refresh}, false);
  // Bind calls the listener at once unless told not to. There is no earlier value yet, so the old
  // and the new one are both 5.
  EXPECT_EQ(topBar->Shown, "5>5 5 ");

  topBar->Shown.clear();
  xp.Set(6);
  // The order goes by the kind of listener and not by the order of binding: no arguments first,
  // then the value, then new and old.
  EXPECT_EQ(topBar->Shown, "refresh 6 5>6 ");

  // The nested change is reported first; the outer (new, old) call then gets the old value that it left behind.
  topBar->Shown.clear();
  xp.Bind(
      [&](std::int64_t value) {
        if (value == 7) xp.Set(8);
      },
      false);
  xp.Set(7);
  EXPECT_EQ(topBar->Shown, "refresh 7 refresh 8 7>8 7>7 ");

  topBar->Shown.clear();
  xp.UnBind({topBar.get(), &TopBar::Show});
  xp.Set(9);
  xp.UnBindAll();
  xp.Set(10);
  EXPECT_EQ(topBar->Shown, "refresh 8>9 ");
  EXPECT_EQ(bindings::BindableProperty<Tier>(Tier::Gold).ToString(), "Gold");
  EXPECT_EQ(bindings::BindableProperty<bool>(true).ToString(), "True");
}

TEST(BindableProperty, HoldsChangesBackUntilReleased) {
  bindings::BindableProperty<std::int64_t> xp(1);
  const auto topBar = Make<TopBar>();
  xp.Bind({topBar.get(), &TopBar::ShowChange}, false);
  xp.Retain();
  xp.Set(2);
  xp.Set(3);
  EXPECT_EQ(xp.Value(), 3);
  xp.Bind({topBar.get(), &TopBar::Show});
  // While changes are held back, a new listener is called with the last announced value, 1,
  // although Value() is already 3.
  EXPECT_EQ(topBar->Shown, "1 ");
  xp.Release();
  // A second Release has nothing left to announce.
  xp.Release();
  EXPECT_EQ(topBar->Shown, "1 3 1>3 ");

  topBar->Shown.clear();
  xp.Retain();
  xp.Set(4);
  xp.Set(3);
  xp.Release();
  // From 3 to 4 and back to 3 is no change by the time of the release.
  EXPECT_EQ(topBar->Shown, "");
  xp.Retain();
  xp.Set(5);
  xp.Retain();
  xp.Set(6);
  xp.Release();
  // Retain doesn't nest, so one Release is enough. The second Retain makes 5 the old value, so the
  // step from 3 to 5 is never announced.
  EXPECT_EQ(topBar->Shown, "6 5>6 ");
}

TEST(BindableProperty, MayBeDestroyedByItsOwnListeners) {
  auto first = std::make_unique<collections::MutableBindableProperty<int>>();
  auto second = std::make_unique<bindings::BindableProperty<int>>();
  int calls = 0;
  first->OnChange += [&](int) { first.reset(); };
  first->OnChange += [&](int) { ++calls; };
  first->Set(1);
  // The listener after the one that destroyed the property is still called.
  EXPECT_EQ(calls, 1);
  second->Bind([&] { second.reset(); }, false);
  second->Bind([&](int) { ++calls; }, false);
  // Here only the destruction is checked, not whether the second listener ran.
  second->Set(1);
  EXPECT_EQ(second, nullptr);
}

TEST(MutableStack, AnswersWhatItPushedWhateverListenersDo) {
  std::stack<int> source;
  source.push(1);
  collections::MutableStack<int> stack(source);
  int calls = 0;
  stack.OnChange += [&](std::shared_ptr<std::stack<int>> live) {
    ++calls;
    // Takes the 3 away again as soon as it is pushed, so that the live stack holds 1 and 2.
    if (live->size() == 3) live->pop();
  };
  stack.Push(2);
  stack.Push(3);
  EXPECT_EQ(stack.Peek(), 2);
  // Pop still answers 3, though Peek has just shown 2. Each of the two pops takes an item, so the
  // third finds the stack empty.
  EXPECT_EQ(stack.Pop(), 3);
  EXPECT_EQ(stack.Pop(), 2);
  EXPECT_EQ(calls, 4);
  EXPECT_THROW(stack.Pop(), InvalidOperationException);
  stack.Push(4);
  stack.Clear();
  EXPECT_THROW(stack.Peek(), InvalidOperationException);
  // Push(4) was the fifth call; neither Clear nor a failing Pop or Peek notifies.
  EXPECT_EQ(calls, 5);
}

}  // namespace
}  // namespace qs
