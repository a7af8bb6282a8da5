/*
 * Checks the scene's basic promises: the order of hooks, isolation of failures, copying of
 * templates, searching, and the geometry of rectangles. Recorder components append "object.hook"
 * to one global string, which TakeCalls returns and empties, so each comparison covers only the
 * steps since the previous one. Failures that the engine announces are collected in the fixture
 * instead of failing the test, because some tests cause them on purpose.
 */
#include <gtest/gtest.h>

#include <string>

#include "engine/engine.h"
#include "engine/scene/fields.h"
#include "engine/scene/scene.h"

namespace qs {
namespace {

std::string calls;
std::string TakeCalls() { return std::exchange(calls, {}); }

class SceneTest : public testing::Test {
 protected:
  SceneTest() {
    // The previous test's engine may have logged destroyed hooks while it was shut down after that
    // test's last check.
    TakeCalls();
    _engine->Failed() += [this](std::exception_ptr failure) { Failures += MessageOf(failure) + ";"; };
  }
  Scene& Objects() { return _engine->GetScene(); }
  void Step(int frames = 1, float seconds = 0.1f) {
    while (frames-- > 0) _engine->Step(seconds);
  }

  // Declared before the engine and so destroyed after it, because the listener may still append to
  // it while the engine shuts down.
  std::string Failures;
  std::shared_ptr<Engine> _engine = Make<Engine>();
};

class Recorder : public Component {
 public:
  void Say(const std::string& what) { calls += Name() + "." + what + " "; }
  void OnCreated() override { Say("created"); }
  void OnEnabled() override { Say("enabled"); }
  void OnStart() override { Say("start"); }
  void OnUpdate(float) override { Say("update"); }
  void OnLateUpdate() override { Say("late"); }
  void OnDisabled() override { Say("disabled"); }
  void OnDestroyed() override { Say("destroyed"); }
};

TEST_F(SceneTest, CallsHooksInTheOrderThatScreensRelyOn) {
  GameObject& panel = Objects().Create("panel");
  panel.Add<Recorder>();
  // These two hooks run inside Add, while the start waits for the next frame.
  EXPECT_EQ(TakeCalls(), "panel.created panel.enabled ");
  Step();
  EXPECT_EQ(TakeCalls(), "panel.start panel.update panel.late ");

  GameObject& hidden = panel.AddChild("hidden");
  hidden.SetActive(false);
  // A component on an inactive object gets no hook at all, not even created, until the object is
  // first activated.
  hidden.Add<Recorder>();
  Step();
  EXPECT_EQ(TakeCalls(), "panel.update panel.late ");
  hidden.SetActive(true);
  EXPECT_EQ(TakeCalls(), "hidden.created hidden.enabled ");
  panel.SetActive(false);
  EXPECT_EQ(TakeCalls(), "panel.disabled hidden.disabled ");
  panel.SetActive(true);
  EXPECT_EQ(TakeCalls(), "panel.enabled hidden.enabled ");

  const Handle<GameObject> handle = &panel;
  Destroy(panel);
  // Destroy only marks the object; it lives through one more frame and goes at its end.
  EXPECT_TRUE(handle);
  Step();
  // The start of "hidden" appears here because it was activated after the last step. Parents are
  // disabled before their children but destroyed after them.
  EXPECT_EQ(TakeCalls(),
            "hidden.start panel.update hidden.update panel.late hidden.late "
            "panel.disabled hidden.disabled hidden.destroyed panel.destroyed ");
  EXPECT_FALSE(handle);
  EXPECT_THROW(handle->Name(), MissingReferenceException);
}

class Thrower : public Component {
  void OnUpdate(float) override { throw IoException("broken"); }
};

TEST_F(SceneTest, AFailingHookHarmsNobodyElse) {
  // Created before "good", so that its exception comes while the other object's update is still
  // due.
  Objects().Create("bad").Add<Thrower>();
  Objects().Create("good").Add<Recorder>();
  Step();
  EXPECT_EQ(TakeCalls(), "good.created good.enabled good.start good.update good.late ");
  EXPECT_EQ(Failures, "broken;");
}

TEST_F(SceneTest, AFailingListenerOfAMomentHarmsNobodyElse) {
  _engine->At(Moment::Begin) += [] { throw IoException("broken"); };
  _engine->At(Moment::Begin) += [] { calls += "next"; };
  Step();
  EXPECT_EQ(TakeCalls(), "next");
  EXPECT_EQ(Failures, "broken;");
}

struct Slot {
  Ref<GameObject> Target{"_target"};
  Setting<int> Count{"_count", 1};
};

class Panel : public Component {
 public:
  Ref<Recorder> Part{"_part"};
  Ref<RectTransform> Outside{"_outside"};
  Setting<std::string> Title{"_title", "none"};
  RecordList<Slot> Slots{"_slots"};
  // Brings a Recorder onto the panel without an Add in the test, which is why the panel's own
  // hooks show up in the log.
  Sibling<Recorder> Own;
};

TEST_F(SceneTest, CopiesLeadIntoThemselves) {
  const auto original = Make<GameObject>("panel");
  GameObject& child = original->AddChild("part");
  const auto other = Make<GameObject>("other");
  Panel& panel = original->Add<Panel>();
  panel.Part = &child.Add<Recorder>();
  // Points outside the template, so the copy must keep this target, while references to the child
  // must lead to the copied child.
  panel.Outside = &other->Rect();
  panel.Title = "Missions";
  Slot& slot = panel.Slots.Add();
  slot.Target = &child;
  slot.Count = 5;
  EXPECT_EQ(TakeCalls(), "");  // a template's hooks never run

  Panel& copy = Instantiate(panel, nullptr);
  EXPECT_EQ(TakeCalls(), "panel.created panel.enabled part.created part.enabled ");
  EXPECT_EQ(copy.Part.Get(), copy.Owner().Child(0).Get<Recorder>());
  EXPECT_EQ(copy.Outside.Get(), &other->Rect());
  EXPECT_EQ(*copy.Title, "Missions");
  EXPECT_EQ(copy.Slots[0].Target.Get(), &copy.Owner().Child(0));
  EXPECT_EQ(*copy.Slots[0].Count, 5);
  EXPECT_EQ(copy.Own.Get(), copy.Owner().Get<Recorder>());
  // The Panel and the one Recorder for Own; copying must not add a second.
  EXPECT_EQ(copy.Owner().Components().size(), 2u);
  EXPECT_EQ(ComponentType::Find("Panel"), &ComponentType::Of<Panel>());
}

TEST_F(SceneTest, FindsOwnComponentsFirstThenDepthFirst) {
  GameObject& root = Objects().Create("root");
  GameObject& first = root.AddChild("first");
  GameObject& deep = first.AddChild("deep");
  GameObject& second = root.AddChild("second");
  Recorder& inDeep = deep.Add<Recorder>();
  Recorder& inSecond = second.Add<Recorder>();
  EXPECT_EQ(root.GetInChildren<Recorder>(), &inDeep);
  first.SetActive(false);
  // "deep" is itself active, but its inactive parent hides it from a search that does not ask for
  // all.
  EXPECT_EQ(root.GetInChildren<Recorder>(), &inSecond);
  EXPECT_EQ(root.GetAllInChildren<Recorder>(Search::All), (std::vector{&inDeep, &inSecond}));
  EXPECT_EQ(Objects().Find("/root/second"), &second);
  EXPECT_EQ(Objects().Find("second"), &second);
  EXPECT_EQ(root.FindChild("first/deep"), &deep);
}

TEST_F(SceneTest, RectanglesFollowTheirAnchors) {
  GameObject& canvas = Objects().Create("canvas");
  canvas.Rect().SetSizeDelta({800, 600});
  RectTransform& bar = canvas.AddChild("bar").Rect();
  // The anchors span the full width at the top edge, so the width is relative to the canvas, 800 -
  // 20 = 780, and the height is the plain 50.
  bar.SetAnchors({0, 1}, {1, 1});
  bar.SetPivot({0.5f, 1});
  bar.SetSizeDelta({-20, 50});
  EXPECT_EQ(bar.Size(), Vector2(780, 50));
  // The canvas is centered on the origin and its top is at 300. With the pivot at the bar's top,
  // the bar reaches from 250 to 300.
  EXPECT_EQ(bar.WorldCorners()[0], Vector3(-390, 250));
  EXPECT_EQ(bar.WorldCorners()[2], Vector3(390, 300));
  canvas.Rect().SetSizeDelta({1000, 600});
  EXPECT_EQ(bar.Size(), Vector2(980, 50));

  // Puts the right edge at 500 - 10 = 490 and makes the width a fixed 200.
  bar.SetInset(Edge::Right, 10, 200);
  EXPECT_EQ(bar.WorldCorners()[2], Vector3(490, 300));
  EXPECT_EQ(bar.Size(), Vector2(200, 50));
  // Moves only the lower left corner, measured from the anchor at (500, 300): 500 - 300 = 200 and
  // 300 - 80 = 220.
  bar.SetOffsetMin({-300, -80});
  EXPECT_EQ(bar.WorldCorners()[0], Vector3(200, 220));
  EXPECT_EQ(bar.WorldCorners()[2], Vector3(490, 300));
}

TEST_F(SceneTest, MovesBetweenParentsWithOrWithoutItsPlace) {
  GameObject& a = Objects().Create("a");
  GameObject& b = Objects().Create("b");
  a.Rect().SetLocalPosition({10, 0});
  b.Rect().SetLocalPosition({0, 5});
  b.Rect().SetLocalEuler({0, 0, 90});
  b.Rect().SetLocalScale({2, 2, 2});
  GameObject& item = a.AddChild("item");
  item.Rect().SetLocalPosition({1, 1});
  item.SetParent(&b, Placement::World);
  // The place before the move: 10 + 1 and 0 + 1.
  EXPECT_NEAR((item.Rect().Position() - Vector3(11, 1)).Length(), 0, 1e-4);
  EXPECT_NEAR(item.Rect().Euler().Z, 0, 1e-3);
  // Under a parent turned by 90 degrees, a world angle of 0 needs a local one of -90, which reads
  // as 270.
  EXPECT_NEAR(item.Rect().LocalEuler().Z, 270, 1e-3);
  item.SetParent(&a, Placement::Local);
  // Placement::Local keeps the local values instead, so the angle stays although the new parent is
  // not turned.
  EXPECT_NEAR(item.Rect().LocalEuler().Z, 270, 1e-3);
  // The item is a child of "a" by now, so this would close a cycle.
  EXPECT_THROW(a.SetParent(&item), ArgumentException);
}

}  // namespace
}  // namespace qs
