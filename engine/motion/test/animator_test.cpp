/*
 * Tests animators both with a controller and without one, where a shared script answers to states
 * and parameters. Each test acts on the popup's animator, steps the engine by fixed times and
 * compares the log that its listeners write. Most expectations concern order and timing: which
 * frame an event comes in, and how often. Others cover what listeners may do to the object
 * meanwhile, and how controllers are read.
 */
#include "engine/motion/animator.h"

#include "base/json.h"
#include "engine/assets/assets.h"
#include "engine/assets/grown.h"
#include "engine/motion/test/motion_test.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"

namespace qs {
namespace {

// Finds nothing, so a controller read with it must define its clips in place.
struct NoAssets : IAssetFinder {
  std::shared_ptr<Object> FindAsset(std::string_view, const AssetType&) override { return nullptr; }
};

class AnimatorTest : public MotionTest {
 protected:
  void Control(const char* text) {
    _animator.Controller = ReadController(Json::Parse(text), _noAssets);
    // Starts the new controller from its first state at once, not at the next frame.
    _animator.Rebind();
  }
  void Listen(std::initializer_list<const char*> events) {
    // Each listener logs the name of its own event, so the log shows which events came and in what
    // order.
    for (const char* each : events) _animator.AddListener(each, Say(each));
  }

  NoAssets _noAssets;
  GameObject& _object = Create("popup");
  Animator& _animator = _object.Add<Animator>();
};

TEST_F(AnimatorTest, ItsHashesStayTheSame) {
  // These checks run while compiling, so a changed hash breaks the build. The expected values are
  // cast because large unsigned ones become negative as 32-bit integers.
  static_assert(AnimatorHash("Appear") == AnimatorHash(std::string_view("Appear")));
  static_assert(AnimatorHash("").Value() == static_cast<std::int32_t>(2166136261u));
  static_assert(AnimatorHash("a").Value() == static_cast<std::int32_t>(0xe40c292cu));
}

TEST_F(AnimatorTest, CallsListenersThenThoseWhoWait) {
  Animator& other = Create("other").Add<Animator>();
  // Kept in a variable because removing the listener later takes the same action.
  const Action second = Say("second");
  _animator.AddListener("Done", Say("first"));
  _animator.AddListener("Done", second);
  other.AddListener("Done", Say("other"));
  const Task<> waiting = _animator.WaitForEventAsync("Done");
  // Tells whether the waiting task is already finished while listeners run. The first time it must
  // not be, which gives "early"; by the second call it long is, which gives "late".
  _animator.AddListener("Done", [&] { Log += waiting.IsDone() ? "late " : "early "; });
  _animator.ExecuteAction("Done");
  EXPECT_TRUE(waiting.IsDone());
  EXPECT_EQ(TakeLog(), "first second early ");
  // A new wait is for the next event; those that have passed don't count.
  EXPECT_FALSE(_animator.WaitForEventAsync("Done").IsDone());

  _animator.RemoveListener("Done", second);
  _animator.ExecuteAction("Done");
  EXPECT_EQ(TakeLog(), "first late ");
  _animator.RemoveAllListeners("Done");
  _animator.RemoveAllListeners("Unknown");
  _animator.ExecuteAction("Done");
  EXPECT_EQ(TakeLog(), "");
}

// Takes a handle because the animator may be destroyed between the two waits. The log is only
// referred to, so it must outlive the task.
Task<> WaitTwice(Handle<Animator> animator, CancellationToken token, std::string& log) {
  co_await animator->WaitForEventAsync("Done", token);
  log += "once ";
  co_await animator->WaitForEventAsync("Done", token);
  log += "twice ";
}

TEST_F(AnimatorTest, WhoWaitsCanGiveUp) {
  CancellationSource source;
  const Task<> task = WaitTwice(&_animator, source.Token(), Log);
  // Ends the first wait only. The task then waits a second time, and that is the wait being
  // cancelled.
  _animator.ExecuteAction("Done");
  EXPECT_EQ(TakeLog(), "once ");
  source.Cancel();
  EXPECT_TRUE(task.IsCancelled());
  _animator.ExecuteAction("Done");
  // A token that is already cancelled gives a cancelled task immediately.
  EXPECT_TRUE(_animator.WaitForEventAsync("Done", source.Token()).IsCancelled());

  CancellationSource late;
  // Here the object is destroyed by a listener while the task still waits. Neither the event nor
  // the later cancellation may resume it, so the log stays empty.
  Spawn(WaitTwice(&_animator, late.Token(), Log));
  _animator.AddListener("Done", [this] { DestroyNow(_object); });
  _animator.ExecuteAction("Done");
  late.Cancel();
  EXPECT_EQ(TakeLog(), "");
}

TEST_F(AnimatorTest, AnswersByTheScriptOnALaterFrame) {
  Listen({"AppearCompleted", "AnimationFinished", "TransitionInFinished", "LockedFinish", "UnlockedFinish"});
  // The first frame brings AppearCompleted although nothing was played or set.
  Step(0.1f);
  EXPECT_EQ(TakeLog(), "AppearCompleted ");

  _animator.Play("Appear");
  _animator.SetTrigger("TransitionIn");
  EXPECT_EQ(TakeLog(), "");
  Step(0.1f);
  EXPECT_EQ(TakeLog(), "AnimationFinished TransitionInFinished ");

  // The event also comes a frame later if its cause is in the same frame, before the animators run.
  bool isSet = false;
  _engine->At(Moment::Update) += [&] {
    // Runs once, inside the first step. That step logs nothing yet, and the second one brings the
    // event.
    if (!std::exchange(isSet, true)) _animator.SetBool("Locked", true);
  };
  Step(0.1f);
  EXPECT_EQ(TakeLog(), "");
  Step(0.1f);
  EXPECT_EQ(TakeLog(), "LockedFinish ");
  // Setting the value that it already has still brings the event again.
  _animator.SetBool("Locked", true);
  Step(0.1f);
  EXPECT_EQ(TakeLog(), "LockedFinish ");
  _animator.SetBool("Locked", false);
  _animator.SetTrigger("TransitionIn");
  // Withdraws the trigger before any frame has seen it, so only the change of Locked is answered.
  _animator.ResetTrigger("TransitionIn");
  Step(0.1f, 2);
  EXPECT_EQ(TakeLog(), "UnlockedFinish ");
}

// A popup's transition enables its animator only while it plays.
TEST_F(AnimatorTest, StandsStillWhileSwitchedOff) {
  // Lets the animator get past its first frame before it is switched off.
  Step(0.1f);
  _animator.SetEnabled(false);
  Listen({"AnimationFinished"});
  _animator.Play("Disappear");
  // Two frames pass without an answer. It isn't lost, but comes in the first frame after switching
  // on.
  Step(0.1f, 2);
  EXPECT_EQ(TakeLog(), "");
  _animator.SetEnabled(true);
  Step(0.1f);
  EXPECT_EQ(TakeLog(), "AnimationFinished ");
}

class Popup : public Component {
 public:
  // Makes the method callable by name, for the script and for events in clips.
  Operation Hidden{"HandleHideComplete", &Popup::HandleHideComplete};
  void HandleHideComplete() { IsHidden = true; }
  bool IsHidden = false;
};

TEST_F(AnimatorTest, TheScriptCanBeExtended) {
  AnimatorScript::Add(AnimatorStimulus::Int("progressState", 2), "ProgressShown", 0.5f);
  AnimatorScript::AddState(AnimatorStimulus::Trigger("show_reward"), "reward_unlock");
  // The same call is added twice, and the number of rows must not grow the second time.
  AnimatorScript::AddCall(AnimatorStimulus::Trigger("HidePopup"), "HandleHideComplete");
  const auto rows = AnimatorScript::Rows().size();
  AnimatorScript::AddCall(AnimatorStimulus::Trigger("HidePopup"), "HandleHideComplete");
  EXPECT_EQ(AnimatorScript::Rows().size(), rows);

  Popup& popup = _object.Add<Popup>();
  Listen({"ProgressShown"});
  // The row asks for 2, so passing through 1 must not bring the event.
  _animator.SetInteger("progressState", 1);
  _animator.SetInteger("progressState", 2);
  _animator.SetTrigger("show_reward");
  _animator.SetTrigger("HidePopup");
  EXPECT_TRUE(_animator.HasState("reward_unlock"));
  EXPECT_FALSE(_animator.HasState("WheelWin"));
  // The call and the change of state have happened by now, but the event has a delay of 0.5
  // seconds and needs the second step.
  Step(0.25f);
  EXPECT_TRUE(popup.IsHidden);
  EXPECT_EQ(_animator.CurrentState().Name, AnimatorHash("reward_unlock"));
  EXPECT_EQ(_animator.CurrentState().NormalisedTime, 0);
  EXPECT_EQ(TakeLog(), "");
  Step(0.25f);
  EXPECT_EQ(_animator.CurrentState().NormalisedTime, 1);
  EXPECT_EQ(TakeLog(), "ProgressShown ");
}

// A door with three states. It leaves Closed when Open is set and Level is above 0, and it leaves
// Opening without a condition once the half-second clip is over. The clip moves X from 0 to 10, so
// each 0.25 seconds add 5. The transitions under "any" apply in whatever state it is.
constexpr const char* kDoor = R"({
  "parameters": {"Level": 1},
  "states": {
    "Closed": {"events": ["IsClosed"], "exitEvents": ["IsOpening"],
               "transitions": [{"to": "Opening", "when": {"Open": true, "Level": {"above": 0}}}]},
    "Opening": {"clip": {"tracks": {"Rect.LocalPosition.X": [[0, 0], [0.5, 10]]},
                         "events": [{"time": 0.5, "call": "HandleHideComplete"}]},
                "transitions": [{"to": "Opened"}]},
    "Opened": {"events": ["IsOpened"]}
  },
  "any": [{"to": "Closed", "when": {"Shut": true}}, {"to": "Opened", "when": {"Broken": true}}]
})";

TEST_F(AnimatorTest, MovesThroughTheStatesOfItsController) {
  Popup& popup = _object.Add<Popup>();
  Listen({"IsClosed", "IsOpening", "IsOpened", "AppearCompleted"});
  Control(kDoor);
  Step(0.25f);
  EXPECT_EQ(TakeLog(), "IsClosed ");

  _animator.SetTrigger("Open");
  EXPECT_EQ(TakeLog(), "");
  // The frame that changes the state shows the new clip at its very start, so X is still 0.
  Step(0.25f);
  EXPECT_EQ(TakeLog(), "IsOpening ");
  EXPECT_EQ(_animator.CurrentState().Name, AnimatorHash("Opening"));
  EXPECT_FLOAT_EQ(_object.Rect().LocalPosition().X, 0);
  Step(0.25f);
  EXPECT_FLOAT_EQ(_object.Rect().LocalPosition().X, 5);
  EXPECT_FLOAT_EQ(_animator.CurrentState().NormalisedTime, 0.5f);
  EXPECT_FALSE(popup.IsHidden);
  // The clip reaches its end, calls the popup and moves on to Opened, all in this frame.
  Step(0.25f);
  EXPECT_FLOAT_EQ(_object.Rect().LocalPosition().X, 10);
  EXPECT_TRUE(popup.IsHidden);
  EXPECT_EQ(TakeLog(), "IsOpened ");

  _animator.SetTrigger("Shut");
  Step(0.25f, 3);  // the first trigger was used up
  EXPECT_EQ(TakeLog(), "IsClosed ");
  _animator.SetInteger("Level", 0);
  // Level is 0, so the trigger alone doesn't open the door.
  _animator.SetTrigger("Open");
  Step(0.25f, 2);
  EXPECT_EQ(TakeLog(), "");
  _animator.SetInteger("Level", 1);
  // The unused trigger would otherwise still be set and open the door now that Level is 1 again.
  _animator.ResetTrigger("Open");
  Step(0.25f, 2);
  EXPECT_EQ(TakeLog(), "");
  _animator.SetBool("Broken", true);
  // Broken stays true for three frames, yet Opened is entered only once. IsOpening comes first, as
  // it is the exit event of Closed.
  Step(0.25f, 3);
  EXPECT_EQ(TakeLog(), "IsOpening IsOpened ");
  EXPECT_EQ(_animator.FindClip("Opening")->Length, 0.5f);
  EXPECT_FALSE(_animator.FindClip("Appear"));
}

TEST_F(AnimatorTest, PlaysAStateFromAnyPoint) {
  Control(kDoor);
  Step(0.1f);
  _animator.Play("Opening", 0, 0.5f);
  bool isFirst = true;
  _engine->At(Moment::Update) += [&] {
    // Plays the same state again within the frame, before the animators run, and only the first
    // time.
    if (std::exchange(isFirst, false)) _animator.Play("Opening", 0, 0.5f);
  };
  Step(0.1f);
  EXPECT_FLOAT_EQ(_object.Rect().LocalPosition().X, 5);  // no time has passed since
  // 0.1 of the clip's 0.5 seconds are a fifth, so progress goes from 0.5 to 0.7 and X to 7.
  Step(0.1f);
  EXPECT_FLOAT_EQ(_object.Rect().LocalPosition().X, 7);
  EXPECT_TRUE(_animator.HasState("Opened"));
  EXPECT_FALSE(_animator.HasState("Opened", 1));
  // An unknown state is reported as a failure and doesn't throw.
  _animator.Play("Melting");
  EXPECT_EQ(TakeFailures(), "The animator of popup has no state that was to be played.;");
}

TEST_F(AnimatorTest, ForgetsOrKeepsItsStateWhileInactive) {
  Control(kDoor);
  // Brings the animator to Opened, switches its object off and on, and returns the state in which
  // it wakes.
  const auto sleep = [&] {
    _animator.SetBool("Broken", true);
    Step(0.1f, 2);
    _object.SetActive(false);
    _object.SetActive(true);
    Step(0.1f);
    return _animator.CurrentState().Name;
  };
  // By default it wakes in the first state with its parameters reset: Broken is false again and
  // Level has its initial 1.
  EXPECT_EQ(sleep(), AnimatorHash("Closed"));
  EXPECT_FALSE(_animator.GetBool("Broken"));
  EXPECT_EQ(_animator.GetInteger("Level"), 1);
  _animator.KeepsState = true;
  EXPECT_EQ(sleep(), AnimatorHash("Opened"));
  EXPECT_TRUE(_animator.GetBool("Broken"));
  // Rebind goes back to the first state even when KeepsState is set.
  _animator.Rebind();
  EXPECT_EQ(_animator.CurrentState().Name, AnimatorHash("Closed"));
}

TEST_F(AnimatorTest, FollowsAnotherController) {
  Control(kDoor);
  _animator.Play("Opened");
  Step(0.1f);
  Listen({"IsLit"});
  // No Rebind follows here: the animator has to notice the new controller by itself in the next
  // frame.
  _animator.Controller = ReadController(Json::Parse(R"({"states": {"Lit": {"events": ["IsLit"]}}})"), _noAssets);
  Step(0.1f, 2);
  EXPECT_EQ(_animator.CurrentState().Name, AnimatorHash("Lit"));
  EXPECT_EQ(TakeLog(), "IsLit ");
  // Without a controller the state is the one with the empty hash, not the last one of the old
  // controller.
  _animator.Controller = nullptr;
  Step(0.1f);
  EXPECT_EQ(_animator.CurrentState().Name, AnimatorHash());
}

// The clip switches off the very object that is animated.
TEST_F(AnimatorTest, MayHideItsOwnObject) {
  Control(R"({"states": {"Shown": {"transitions": [{"to": "Hiding", "when": {"Hide": true}}]},
                         "Hiding": {"clip": {"tracks": {"Object.Active": [[0, 1], [0.4, 0]]}},
                                    "transitions": [{"to": "Shown"}]}}})");
  _animator.SetTrigger("Hide");
  // Nine steps make 0.9 seconds, well past the 0.4 at which the clip switches its object off.
  Step(0.1f, 9);
  EXPECT_FALSE(_object.IsActive());
  _object.SetActive(true);
  // After waking it is back in Shown, so the clip doesn't hide the object again.
  Step(0.1f, 2);
  EXPECT_TRUE(_object.IsActive());
  EXPECT_EQ(_animator.CurrentState().Name, AnimatorHash("Shown"));
}

// Otherwise, its object would be drawn once as its template has it.
TEST_F(AnimatorTest, TakesItsFirstPoseInTheFrameInWhichAnotherEnablesIt) {
  GameObject& prize = Create("prize");
  prize.SetActive(false);
  prize.Add<Animator>().Controller = ReadController(
      Json::Parse(R"({"states": {"Landing": {"clip": {"tracks": {"Rect.LocalPosition.X": [[0, 7]]}}}}})"), _noAssets);
  // The prize is switched on while the animators of this frame already run. Its track has a single
  // key, so X must be 7 after this one step.
  _animator.AddListener("AppearCompleted", [&] { prize.SetActive(true); });
  Step(0.1f);
  EXPECT_FLOAT_EQ(prize.Rect().LocalPosition().X, 7);
}

TEST_F(AnimatorTest, SurvivesWhatItsListenersDo) {
  Control(kDoor);
  _animator.AddListener("IsClosed", [this] { _object.SetActive(false); });
  // Comes after a listener that switches the object off. It is still called, and what it throws
  // ends up among the failures instead of leaving Step.
  _animator.AddListener("IsClosed", [] { throw IoException("broken"); });
  _animator.AddListener("IsOpened", [this] { DestroyNow(_object); });
  Step(0.1f);
  EXPECT_EQ(TakeFailures(), "broken;");
  _object.SetActive(true);
  _animator.Play("Opened");
  Step(0.1f, 2);
  EXPECT_EQ(_engine->GetScene().Find("popup"), nullptr);
  // The second "broken" shows that the animator entered Closed again when its object was switched
  // back on.
  EXPECT_EQ(TakeFailures(), "broken;");
}

TEST_F(AnimatorTest, ReportsABadController) {
  const std::pair<const char*, const char*> kCases[] = {
      {R"({})", "an animator needs states"},
      {R"({"states": {"A": {"transitions": [{"to": "B"}]}}})", "state \"A\": transitions: 0: there is no state \"B\""},
      {R"({"states": {"A": {"clip": {"tracks": {"Rect.Pivot.X": 1}}}}})", "state \"A\": tracks: Rect.Pivot.X: "},
      {R"({"states": {"A": {"clip": "Lost"}}})", "state \"A\": there is no clip \"Lost\""},
      {R"({"states": {"A": {}}, "any": [{"to": "A", "when": {"X": {"near": 1}}}]})",
       "any: 0: when: X: X cannot be tested by "},
  };
  // Only the start of each message is compared: the path to the faulty place, and in some cases
  // what is wrong there.
  for (const auto& [text, expected] : kCases) {
    try {
      ReadController(Json::Parse(text), _noAssets);
      // Reached only if reading succeeds, which is a failure for each of these cases.
      ADD_FAILURE() << text;
    } catch (const TemplateException& failure) {
      EXPECT_TRUE(failure.Message().starts_with(expected)) << failure.Message();
    }
  }
}

TEST_F(AnimatorTest, IsSetUpByAssets) {
  FakePlatform platform;
  // The assets refer to each other by file name without the extension: the popup names Door, and
  // its state names Swing.
  platform.Files->Write(platform.Root / "popup/assets.json", R"([
      {"path": "Popup.json", "value": {"components": [{"type": "Animator", "fields": {"Controller": "Door"}}]}},
      {"path": "Door.controller", "value": {"states": {"Open": {"clip": "Swing"}}}},
      {"path": "Swing.anim", "value": {"tracks": {"Rect.SizeDelta.X": [[0, 0], [1, 8]]}}}])");
  const auto bundle = Assets::Current().Open(platform.Root / "popup");
  ASSERT_TRUE(bundle);
  Animator& animator = Instantiate(*bundle->Load<Animator>("Popup"), nullptr);
  Step(0.25f);
  // A quarter of the way from 0 to 8.
  EXPECT_FLOAT_EQ(animator.Rect().SizeDelta().X, 2);
  // Compares pointers: the animator uses the very clip that the bundle hands out, not a copy.
  EXPECT_EQ(animator.FindClip("Swing"), bundle->Load<AnimationClip>("Swing"));
}

// A screen without art still gets animators and clips.
struct Door : Component {
  Ref<Animator> Mover{"_animator"};
  Asset<AnimationClip> Swing{"_swing"};
};

TEST_F(AnimatorTest, GrowsWithoutAController) {
  const auto grown = GrowTemplate<Door>();
  Door& door = *Instantiate(*grown, nullptr).Get<Door>();
  // The grown animator has no controller and the grown clip lasts one second, yet AppearCompleted
  // must still come, so that code waiting for it can go on.
  EXPECT_FALSE(door.Mover->Controller);
  EXPECT_EQ(door.Swing->Length, 1);
  door.Mover->AddListener("AppearCompleted", Say("grown"));
  Step(0.25f);
  EXPECT_EQ(TakeLog(), "grown ");
}

}  // namespace
}  // namespace qs
