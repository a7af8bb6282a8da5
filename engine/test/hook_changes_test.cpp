/*
 * Drives the engine with an Actor component whose hooks look up a one-time action under
 * "object.hook", run it, and then count the call. A test stores an action, shows a copy of a small
 * panel template, steps the engine and compares the counts. Both maps are static, so the fixture
 * empties them before each test, and it reports any failure that the engine announces as a test
 * failure.
 */
#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <string>

#include "engine/engine.h"
#include "engine/scene/scene.h"

// Tests hooks that change the scene while it is calling them, and code that outlives its component.
namespace qs {
namespace {

class Actor : public Component {
 public:
  // What to do the next time that a hook of an object is called: Once["panel.start"].
  static inline std::map<std::string, std::function<void(Actor&)>> Once;
  static inline std::map<std::string, int> Calls;

  void OnCreated() override { Act("created"); }
  void OnEnabled() override { Act("enabled"); }
  void OnStart() override { Act("start"); }
  void OnUpdate(float) override { Act("update"); }
  void OnRectChanged() override { Act("resized"); }
  void OnDisabled() override { Act("disabled"); }
  void OnDestroyed() override { Act("destroyed"); }

  Routine Idle() {
    // Never ends by itself, so only the engine or its host can stop it.
    for (;;) co_yield Wait::NextFrame();
  }

 private:
  void Act(const std::string& hook) {
    const std::string key = Name() + "." + hook;
    // The entry leaves the map before its action runs, so an action that triggers the same hook
    // again does not run itself twice.
    if (const auto action = Once.extract(key)) action.mapped()(*this);
    ++Calls[Name() + "." + hook];  // uses the component and its object after the action, which may destroy them
  }
};

class HookChanges : public testing::Test {
 protected:
  HookChanges() {
    Actor::Once.clear();
    Actor::Calls.clear();
    _engine->Failed() += [](std::exception_ptr failure) { ADD_FAILURE() << MessageOf(failure); };
  }

  // A panel with the children "first" and "second".
  static std::shared_ptr<GameObject> Template() {
    const auto panel = Make<GameObject>("panel");
    panel->Add<Actor>();
    for (const char* name : {"first", "second"}) panel->AddChild(name).Add<Actor>();
    return panel;
  }
  // The template lives only until the end of this statement; the returned object is the copy in
  // the scene.
  static GameObject& Show() { return Instantiate(*Template(), nullptr); }
  void Step() { _engine->Step(0.1f); }

  std::shared_ptr<Engine> _engine = Make<Engine>();
};

TEST_F(HookChanges, AParentsHookFindsItsChildrenActive) {
  Actor::Once["panel.created"] = [](Actor& panel) {
    Actor& first = *panel.Owner().Child(0).Get<Actor>();
    // The parent's created hook runs while the copy is still being set up, yet the child must
    // already accept a routine.
    EXPECT_TRUE(first.StartRoutine(first.Idle()));
    first.Owner().AddChild("item").Add<Actor>();
    EXPECT_EQ(Actor::Calls["item.created"], 1);
  };
  Show();
  EXPECT_EQ(Actor::Calls["first.enabled"], 1);
  EXPECT_EQ(Actor::Calls["item.enabled"], 1);
}

TEST_F(HookChanges, AChildThatLeavesCostsItsSiblingNothing) {
  // Leaves the panel while the panel is still enabling its children, which must not make it skip
  // "second".
  Actor::Once["first.enabled"] = [](Actor& first) { first.Owner().SetParent(nullptr); };
  GameObject& panel = Show();
  EXPECT_EQ(Actor::Calls["second.enabled"], 1);

  // With "first" gone, child 0 is now "second".
  panel.Child(0).Rect().Stretch();
  panel.AddChild("third").Rect().Stretch();
  Actor::Once["second.resized"] = [&](Actor&) {
    // Grows the list of children while the resize is passing through it.
    for (int i = 0; i < 20; ++i) panel.AddChild("more");
  };
  panel.Rect().SetSizeDelta({10, 10});
  EXPECT_EQ(Actor::Calls["second.resized"], 1);
}

TEST_F(HookChanges, SwitchingOffAndOnAtTheStartGivesOneUpdateAFrame) {
  Actor::Once["panel.start"] = [](Actor& panel) {
    panel.SetEnabled(false);
    panel.SetEnabled(true);
  };
  // Destroy waits for the end of the frame, so the first step still brings the start and one
  // update, and the second step brings none. Being registered twice would show as a count of 2.
  Destroy(Show());
  Step();
  Step();
  EXPECT_EQ(Actor::Calls["panel.update"], 1);
}

TEST_F(HookChanges, AnyHookMayDestroyItsObjectOrItsParentAtOnce) {
  for (const char* hook : {"created", "enabled", "start", "update", "disabled", "destroyed"}) {
    for (const bool isParent : {false, true}) {
      SCOPED_TRACE(std::string(hook) + (isParent ? ", the parent" : ", its own"));
      Actor::Calls.clear();
      Actor::Once[std::string("first.") + hook] = [&](Actor& first) {
        DestroyNow(isParent ? *first.Owner().Parent() : first.Owner());
      };
      // The handle turns null when the panel is destroyed, which tells the two cases apart below.
      const Handle<GameObject> panel = &Show();
      Step();
      // The disabled and destroyed hooks have not run yet at this point, so a surviving child is
      // destroyed here to trigger them.
      if (GameObject* first = panel ? panel->FindChild("first") : nullptr) Destroy(*first);
      Step();
      EXPECT_EQ(static_cast<bool>(panel), !isParent);
      EXPECT_EQ(Actor::Calls["first.destroyed"], 1);
      if (panel) DestroyNow(*panel);
      EXPECT_TRUE(_engine->GetScene().Roots().empty());
    }
  }
}

TEST_F(HookChanges, WhatWasDestroyedAtOnceIsFreedWithTheFrame) {
  GameObject& panel = Show();
  // A weak pointer, so that the test itself does not keep the component alive.
  const std::weak_ptr<Actor> actor = Self(panel.Get<Actor>());
  DestroyNow(panel);
  Step();
  EXPECT_TRUE(actor.expired());
}

TEST_F(HookChanges, AComponentThatATaskStillHoldsCanDoNoHarm) {
  GameObject& other = _engine->GetScene().Create("other");
  for (const bool isAlone : {false, true}) {
    const auto held = Self(Show().Get<Actor>());
    // Either the component goes alone and its object stays, or the whole object goes.
    isAlone ? Destroy(*held) : Destroy(held->Owner());
    Step();
    Actor::Calls.clear();
    EXPECT_EQ(held->Name(), "panel");
    EXPECT_FALSE(held->StartRoutine(held->Idle()));
    EXPECT_TRUE(held->DestroyToken().IsCancelled());
    held->SetEnabled(false);
    held->SetEnabled(true);
    held->Owner().MoveToEnd();
    Step();
    EXPECT_EQ(Actor::Calls["panel.update"], 0);
    // The object itself is still alive in this case, so moving it would be legitimate.
    if (isAlone) continue;
    EXPECT_THROW(held->Owner().SetParent(&other), MissingReferenceException);
    EXPECT_THROW(other.SetParent(&held->Owner()), MissingReferenceException);
  }
  // An object of a template cannot be the parent of one in the scene.
  EXPECT_THROW(other.SetParent(Template().get()), ArgumentException);
}

TEST_F(HookChanges, TheLastHooksStillFindTheScene) {
  Show();
  // The engine must still be reachable during its own shutdown, while the panel can no longer be
  // found.
  Actor::Once["panel.destroyed"] = [](Actor&) { EXPECT_FALSE(Engine::Current().GetScene().Find("panel")); };
  _engine.reset();
  EXPECT_EQ(Actor::Calls["panel.destroyed"], 1);
}

}  // namespace
}  // namespace qs
