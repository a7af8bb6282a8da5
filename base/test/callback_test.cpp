/*
 * Checks callbacks and the events that call them: when two callbacks are equal, how long a target
 * lives, and what happens if the list changes while it is in use. A callback to an object's method
 * doesn't keep that object alive between calls, and removal from an event relies on equality. Many
 * listeners append a word to a string, which shows who was called and in what order.
 */
#include <gtest/gtest.h>

#include <string>

#include "base/event.h"

namespace qs {
namespace {

class Listener : public Object {
 public:
  explicit Listener(Event<int>* from = nullptr) {
    // Subscribes before the constructor has finished, so a callback must be able to refer to an
    // object that is still being built.
    if (from) *from += {this, &Listener::Hear};
  }
  void Hear(int value) {
    Heard += value;
    // Runs after the value was added, so it sees the new sum.
    if (Then) Then();
  }

  int Heard = 0;
  std::function<void()> Then;
};

TEST(Callback, IsEqualWhenItCallsTheSame) {
  const auto one = Make<Listener>();
  const auto other = Make<Listener>();
  const Callback<int> hear(one.get(), &Listener::Hear);
  EXPECT_EQ(hear, Callback<int>(one.get(), &Listener::Hear));
  EXPECT_NE(hear, Callback<int>(other.get(), &Listener::Hear));

  struct Derived : Listener {};
  const auto derived = Make<Derived>();
  // The pointer to the derived class and the one to its base name the same object.
  EXPECT_EQ(Callback<int>(derived.get(), &Listener::Hear),
            Callback<int>(static_cast<Listener*>(derived.get()), &Listener::Hear));

  const auto lambda = [](int) {};
  const Callback<int> first(lambda);
  EXPECT_EQ(first, Callback<int>(first));
  // Lambdas can't be compared, so only copies of one callback are equal. Whoever wants to
  // unsubscribe a lambda must keep the callback.
  EXPECT_NE(first, Callback<int>(lambda));
  EXPECT_FALSE(Callback<int>(std::function<void(int)>()));
}

TEST(Callback, KeepsItsTargetForTheCallOnly) {
  Event<int> event;
  auto listener = Make<Listener>(&event);  // subscribed while it was constructed
  event(1);
  EXPECT_EQ(listener->Heard, 1);

  Listener* raw = listener.get();
  int heardAfterDrop = 0;
  raw->Then = [&] {
    // Drops the last owner during the call. The call itself holds the listener, so reading 1 + 2 =
    // 3 from it still works; after the call `raw` dangles.
    listener.reset();
    heardAfterDrop = raw->Heard;
  };
  event(2);
  EXPECT_EQ(heardAfterDrop, 3);
  EXPECT_EQ(event.Count(), 0u);
  event(4);
}

TEST(Event, WalksTheListAsItStoodWhenRaised) {
  Event<> event;
  std::string calls;
  Action late = [&] { calls += "late "; };
  Action second = [&] { calls += "second "; };
  event += [&] {
    calls += "first ";
    event += late;
    // The removed listener is still called in this round, and the added one isn't. In the next
    // round `late` is added once more, but that round calls it only once.
    event -= second;
  };
  event += second;
  event();
  EXPECT_EQ(calls, "first second ");
  calls.clear();
  event();
  EXPECT_EQ(calls, "first late ");
}

TEST(Event, RemovesTheLastOfEqualOnesAndMayRefuseThem) {
  Event<std::string&> event;
  const Callback<std::string&> a = [](std::string& text) { text += "a"; };
  const Callback<std::string&> b = [](std::string& text) { text += "b"; };
  event += a;
  event += b;
  event += a;
  event -= a;
  std::string text;
  event(text);
  // The first "a" is still in its place before "b"; removing the last one leaves "ab" and not
  // "ba".
  EXPECT_EQ(text, "ab");

  CallbackList<Duplicates::Refuse, std::string&> unique;
  EXPECT_TRUE(unique.Add(a));
  EXPECT_FALSE(unique.Add(a));
  EXPECT_FALSE(unique.Add(nullptr));
  EXPECT_EQ(unique.Count(), 1u);
}

// Unsubscribes another listener in its destructor.
struct Subscription {
  Event<>& From;
  Action Other;
  // Changes the event while the event may be dropping the callback that holds this object.
  ~Subscription() { From -= Other; }
};

TEST(Event, MayBeChangedByWhatARemovedListenerHeld) {
  for (const bool isDead : {false, true}) {
    Event<> event;
    std::string calls;
    const Action other = [&] { calls += "other "; };
    auto owner = Make<Listener>();
    Action holder(owner.get(), [held = std::make_shared<Subscription>(event, other)] {});
    event += holder;
    event += other;
    event += [&] { calls += "last "; };
    if (isDead) {
      // Both the test's copy and the owner must go. Then the event's own copy is the last to hold
      // the Subscription, and dropping it removes `other` too.
      holder = nullptr;
      owner.reset();
      event += [&] { calls += "new "; };
    } else {
      // Empties `holder` as well, since a remaining copy would keep the Subscription alive and
      // `other` subscribed.
      event -= std::exchange(holder, nullptr);
    }
    event();
    EXPECT_EQ(calls, isDead ? "last new " : "last ");
  }
}

TEST(Event, PassesAnExceptionToWhoeverRaised) {
  Event<> event;
  bool reached = false;
  event += [] { throw std::runtime_error("no"); };
  event += [&] { reached = true; };
  EXPECT_THROW(event(), std::runtime_error);
  EXPECT_FALSE(reached);
}

}  // namespace
}  // namespace qs
