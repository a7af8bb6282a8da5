/*
 * Runs a native game's view on a test stage: pointer events become touches in the engine's pixels,
 * frames become render events, and a drawing failure reaches the callback given to Init. The touch
 * tests call the input handler directly and read what the fake engine recorded, while the drawing
 * tests step the stage. The last test leaves the view out and checks how TolvarPlatformAndroid
 * passes calls on to a library's exported functions.
 */
#include "client/features/native_slots/bridge/tolvar_view.h"

#include <gmock/gmock.h>

#include "client/features/native_slots/bridge/impl/tolvar_platform_android.h"
#include "client/features/native_slots/bridge/testing/fake_tolvar_platform.h"
#include "client/features/native_slots/bridge/tolvar_exception.h"
#include "client/features/native_slots/bridge/tolvar_methods.h"
#include "client/features/native_slots/bridge/ui/tolvar_input_handler.h"
#include "client/features/native_slots/bridge/ui/tolvar_native_renderer.h"
#include "client/features/native_slots/bridge/ui/tolvar_view_factory.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/device/fake_native.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/stage.h"

namespace qs::native_slots {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class TolvarViewTest : public testing::Test {
 protected:
  // Runs after all members are built, so the engine, the list of failures and the view exist by
  // then.
  TolvarViewTest() { Init(_engine); }
  void Init(std::shared_ptr<ITolvarPlatform> engine) {
    _view.Init(MakeTolvarMethods(std::move(engine), Make<slots::SlotGameLogger>()),
               [this](const std::exception_ptr& failure) { _failures.push_back(failure); });
  }
  // A pointer event at that pixel from the bottom left. Without `isInside`, the pointer is over something else.
  PointerEvent At(int pointer, Vector2 position, bool isInside = true) {
    PointerEvent event;
    event.PointerId = pointer;
    event.Position = position;
    event.Hit = isInside ? &_view.InputHandler->Owner() : nullptr;
    return event;
  }
  // Calls one handler method and returns what the engine received since the last look. That
  // empties the record too, so a call whose result is unused still keeps its touches out of the
  // next check.
  template <class Handler>
  std::vector<std::string> Send(void (Handler::*method)(PointerEvent&), PointerEvent event) {
    (_view.InputHandler.Get()->*method)(event);
    return _engine->TakeCalls();
  }

  Stage _stage;
  const std::shared_ptr<FakeTolvarPlatform> _engine = std::make_shared<FakeTolvarPlatform>();
  std::vector<std::exception_ptr> _failures;
  TolvarView& _view = TolvarViewFactory().Create();
};

TEST_F(TolvarViewTest, SendsOneFingerAtATimeInPixelsFromTheTop) {
  using H = TolvarInputHandler;
  // The y axis is flipped: on a screen 1080 pixels high, 300 from the bottom is 1080 - 300 = 780
  // from the top.
  EXPECT_THAT(Send(&H::OnPointerDown, At(1, {100, 300})), ElementsAre(R"(startTouch {"id":1,"x":100.0,"y":780.0})"));
  // Finger 1 is still down, so nothing that finger 2 does reaches the engine.
  EXPECT_THAT(Send(&H::OnPointerDown, At(2, {5, 5})), IsEmpty());
  EXPECT_THAT(Send(&H::OnDrag, At(2, {5, 5})), IsEmpty());
  EXPECT_THAT(Send(&H::OnPointerUp, At(2, {5, 5})), IsEmpty());
  _stage.Screen().Resize(960, 540);  // the engine still counts in the first screen's pixels
  // The screen is now half as large in each direction, so positions are doubled: x is 100 * 2 =
  // 200, and y is (540 - 300) * 2 = 480.
  EXPECT_THAT(Send(&H::OnDrag, At(1, {100, 300})), ElementsAre(R"(moveTouch {"id":1,"x":200.0,"y":480.0})"));
  EXPECT_THAT(Send(&H::OnPointerUp, At(1, {0, 0})), ElementsAre(R"(endTouch {"id":1,"x":0.0,"y":1080.0})"));
  // The finger was already released, so leaving the view must not send a second end.
  EXPECT_THAT(Send(&H::OnPointerExit, At(1, {0, 0})), IsEmpty());

  // Mice have negative ids.
  EXPECT_THAT(Send(&H::OnPointerDown, At(PointerEvent::kMouse, {0, 540})),
              ElementsAre(R"(startTouch {"id":-1,"x":0.0,"y":0.0})"));
}

TEST_F(TolvarViewTest, DropsATouchThatLeavesTheGame) {
  using H = TolvarInputHandler;
  // A dropped touch is moved far outside the game and gets no endTouch, which the engine would
  // receive for a normal release.
  const char* kDropped = R"(moveTouch {"id":0,"x":-1000.0,"y":-1000.0})";
  Send(&H::OnPointerDown, At(0, {}));
  EXPECT_THAT(Send(&H::OnPointerUp, At(0, {}, false)), ElementsAre(kDropped));
  // The drop has freed the handler for a new touch. Otherwise this one would be ignored like a
  // second finger.
  EXPECT_THAT(Send(&H::OnPointerDown, At(0, {})), testing::SizeIs(1));
  // Leaving drops the touch even though the event still hits the view. The release that follows
  // then finds no touch to end.
  EXPECT_THAT(Send(&H::OnPointerExit, At(0, {})), ElementsAre(kDropped));
  EXPECT_THAT(Send(&H::OnPointerUp, At(0, {})), IsEmpty());
}

TEST_F(TolvarViewTest, LetsTheEngineDrawOnceAFrame) {
  _engine->Render = [](int) {};
  _stage.Step(2);
  // Of the two frames stepped after this, only the first still draws, which makes 2 + 1 = 3
  // events.
  Destroy(_view.Owner());
  _stage.Step(2);
  EXPECT_EQ(_stage.Platform().RenderThread->Events.size(), 3u) << "two frames, and the one that destroyed the view";
}

TEST_F(TolvarViewTest, ReportsThatTheEngineCannotDraw) {
  // Replaces the fake engine in the same view. Creating the platform succeeds without the library,
  // and the failure only shows once a frame is drawn.
  Init(std::make_shared<TolvarPlatformAndroid>());  // its library is missing
  _stage.Step();
  // Stops the test if there is no failure, since the next line reads the first one.
  ASSERT_EQ(_failures.size(), 1u);
  const auto* failure = As<TolvarRenderingException>(_failures[0]);
  ASSERT_TRUE(failure);
  EXPECT_EQ(failure->Code(), 5008);
  // The original error stays available inside the rendering error.
  EXPECT_TRUE(As<NativeLibraryException>(failure->Inner()));
}

const char* Reply(const char* name, const char* parameters) {
  // Static, so that the returned pointer stays valid after the function ends. The next call
  // overwrites the text.
  static std::string reply;
  reply = std::string(name) + parameters;
  return reply == "none" ? nullptr : reply.c_str();
}

TEST_F(TolvarViewTest, CallsTheLibrarysExports) {
  // Static, because a lambda that is to become a plain function pointer cannot capture a local
  // variable.
  static ITolvarPlatform::EventCallback callback;
  auto& libraries = *_stage.Platform().Libraries;
  libraries.Export("AndroidHostExtension", "engineHandleCall", &Reply);
  libraries.Export(
      "AndroidHostExtension", "engineSetEventCallbackFunction",
      +[](ITolvarPlatform::EventCallback given) { callback = given; });
  libraries.Export(
      "AndroidHostExtension", "GetRenderEventFunc", +[]() -> ITolvarPlatform::RenderFunction { return nullptr; });
  TolvarPlatformAndroid platform;
  EXPECT_EQ(platform.EngineHandleCall("setMuted", "[true]"), "setMuted[true]");
  // A null reply becomes an empty optional, which keeps it apart from a reply with an empty text.
  EXPECT_EQ(platform.EngineHandleCall("none", ""), std::nullopt);
  const ITolvarPlatform::EventCallback ignore = [](const char*, const char*) {};
  platform.EngineSetEventCallbackFunction(ignore);
  // The library receives the very pointer that was given, with no wrapper around it.
  EXPECT_EQ(callback, ignore);
  EXPECT_EQ(platform.EngineGetRenderEventFunc(), nullptr);
}

}  // namespace
}  // namespace qs::native_slots
