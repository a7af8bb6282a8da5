/*
 * Plays small screens through Stage as a player would, and checks what they show and what the
 * failures say. Each test makes its own Stage, acts on it with gestures or scripted answers, and
 * reads back texts, reasons or caught exceptions. The Stage judges once more when it goes out of
 * scope, so an error that a test did not expect still fails it after the last check. OffersView is
 * grown from its class and serves most gesture tests, while Popup gives JSON templates an
 * operation to call.
 */
#include "engine/testing/stage.h"

#include <gtest/gtest-spi.h>

#include "base/task.h"
#include "engine/assets/assets.h"
#include "engine/device/preferences.h"
#include "engine/input/input_system.h"
#include "engine/log/engine_log.h"
#include "engine/motion/animator.h"
#include "engine/net/web_request.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/packed.h"
#include "engine/testing/test_clock.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "engine/waits.h"

namespace qs {
namespace {

class OfferRow : public Component {
 public:
  Ref<Button> BuyButton{"BuyButton"};
  Ref<Text> Price{"_price"};
};

// No template exists for this screen: its objects are grown from the names in these fields. A test
// may leave out the underscore and the case of the first letter, so CloseButton finds _closeButton
// and price finds _price.
class OffersView : public Component {
 public:
  Ref<Button> CloseButton{"_closeButton"};
  Ref<Button> MoreButton{"MoreButton"};
  Ref<Text> Balance{"Balance"};
  Ref<InputField> Code{"CodeField"};
  Ref<ScrollView> List{"_list"};
  Ref<Animator> Curtain{"_curtain"};
  RefList<OfferRow> Best{"_best"};
  TemplateRef<OfferRow> Row{"_row"};

  void OnCreated() override {
    CloseButton->Clicked += [this] { Balance->SetText("Closed"); };
    MoreButton->Clicked += [this] { AddRow(); };
  }

 private:
  void AddRow() {
    OfferRow& row = Row.Create(&List->Content->Owner());
    // The new row is already a child of the content and counts itself, so the twelfth row shows
    // Price 12.
    row.Price->SetText("Price " + std::to_string(List->Content->Owner().ChildCount()));
    // The price is read at the tap, not when the row is made.
    row.BuyButton->Clicked += [&row, this] { Balance->SetText("Bought at " + row.Price->GetText()); };
  }
};

// Returns the message of the StageException that the play throws. Other exceptions pass through
// and fail the test. Without one the result is "none", which holds none of the words that the
// tests look for.
std::string FailureOf(const std::function<void()>& play) {
  try {
    play();
  } catch (const StageException& caught) {
    return caught.Message();
  }
  return "none";
}

TEST(Stage, LetsTheTestPlayAScreenThatHasNoArt) {
  Stage stage;
  auto& view = stage.Open<OffersView>();
  stage.Tap("CloseButton");
  EXPECT_EQ(stage.TextOf("Balance"), "Closed");

  // Objects that the screen creates at run time can be tapped as well.
  for (int i = 0; i < 12; ++i) stage.Tap(view.MoreButton);
  // Indexes start at 0, so OfferRow[11] is the twelfth row and its price is Price 12.
  stage.Tap("List/OfferRow[11]/BuyButton");
  EXPECT_EQ(stage.TextOf("Balance"), "Bought at Price 12");
  EXPECT_TRUE(stage.Shows("Price 7"));
  EXPECT_FALSE(stage.Shows("Price 13"));
  // This row was grown with the screen and did not pass through AddRow, so nothing has set its
  // price.
  EXPECT_EQ(stage.TextOf({view.Best[1], "price"}), "");

  stage.Type("CodeField", "WELCOME");
  EXPECT_EQ(stage.TextOf("CodeField"), "WELCOME");

  // The rows added above give the list something to scroll. Only the direction of the movement is
  // checked, not its distance.
  const Vector2 before = view.List->Content->AnchoredPosition();
  stage.Drag("List", {0, 60});
  EXPECT_GT(view.List->Content->AnchoredPosition().Y, before.Y);

  bool isBackPressed = false;
  // The press is looked for during the frames that PressBack runs. With |= a later frame without a
  // press cannot erase it.
  stage.Engine().At(Moment::Update) += [&] { isBackPressed |= Engine::Current().Get<InputSystem>().BackPressed(); };
  stage.PressBack();
  EXPECT_TRUE(isBackPressed);
}

TEST(Stage, SaysWhyThePlayerCannotDoSomething) {
  Stage stage;
  auto& view = stage.Open<OffersView>();
  EXPECT_TRUE(stage.CanTap("MoreButton"));
  view.MoreButton->Interactable = false;
  EXPECT_EQ(stage.WhyNotTap("MoreButton"), "it is not interactable");
  // The button is still not interactable here, so this also checks that inactivity is the reason
  // reported first.
  view.MoreButton->Owner().SetActive(false);
  EXPECT_EQ(stage.WhyNotTap("MoreButton"), "it is not active");
  EXPECT_EQ(stage.WhyNotTap("Balance"), "nothing there answers to a tap");

  // The curtain is added after the view and stretched over the canvas, so it lies on top. Its
  // Image is what catches the touch.
  GameObject& curtain = stage.Canvas().AddChild("Curtain");
  curtain.Rect().Stretch();
  curtain.Add<Image>();
  EXPECT_EQ(stage.WhyNotTap("CloseButton"), "it is covered by /Stage/Curtain");
  curtain.SetActive(false);
  // The curtain has to be gone first, and the button itself is still interactable, so the group is
  // the only obstacle left.
  view.Owner().GetOrAdd<CanvasGroup>().Interactable = false;
  EXPECT_EQ(stage.WhyNotTap("CloseButton"), "it is not interactable, since a group above it is not");
  view.Owner().SetActive(false);
  // The failure names the line on which the part was written, so the tap must stay on the line
  // directly after this one. Anything put between them breaks the comparison.
  const int line = __LINE__ + 1;
  const std::string failure = FailureOf([&] { stage.Tap("CloseButton"); });
  EXPECT_EQ(failure,
            std::string(__FILE__) + ":" + std::to_string(line) +
                ": Cannot tap /Stage/OffersView/_closeButton: it is not active, since /Stage/OffersView is not");
}

TEST(Stage, NamesTheNearestParts) {
  Stage stage;
  stage.Open<OffersView>();
  EXPECT_NE(FailureOf([&] { stage.Tap("ClosButon"); }).find("/Stage/OffersView/_closeButton"), std::string::npos);
  // OffersView has a BuyButton in more than one row. A bare name is then refused instead of
  // picking the first match, and an index such as Best[1] settles it.
  const std::string several = FailureOf([&] { stage.Tap("BuyButton"); });
  EXPECT_NE(several.find("Several parts are named BuyButton"), std::string::npos);
  EXPECT_NE(several.find("/Stage/OffersView/_best1/BuyButton"), std::string::npos);
  stage.Tap("Best[1]/BuyButton");
  // Best was grown with two rows, so index 1 is the last valid one and index 2 fails.
  EXPECT_NE(FailureOf([&] { stage.Tap("Best[2]"); }).find("There are only 2"), std::string::npos);
}

TEST(Stage, OpensTemplates) {
  Stage stage;
  GameObject& popup = stage.Open(R"({"name": "Popup", "children": [
      {"name": "Panel", "rect": {"size": [400, 300]}, "components": [{"type": "Image"}], "children": [
        {"name": "Close", "rect": {"size": [50, 50], "position": [100, 100]}, "components": [
          {"type": "Image"}, {"type": "Button"}]},
        {"name": "Title", "components": [{"type": "Text", "fields": {"Text": "Welcome"}}]}]}]})");
  int taps = 0;
  // Find searches the whole stage, while the tap below starts from the popup; both must lead to
  // the same button.
  stage.Find("Panel/Close").Get<Button>()->Clicked += [&] { ++taps; };
  stage.Tap(popup, "Panel/Close");
  EXPECT_EQ(taps, 1);
  EXPECT_TRUE(stage.Shows("Welcome"));
}

// Closed adds up the argument instead of counting calls, so a result of 2 after one tap shows that
// the template's "With" value arrived.
class Popup : public Component {
 public:
  int Closed = 0;
  void Close(int times) { Closed += times; }

 private:
  Operation _close{"InvokeClose", &Popup::Close};
};

}  // namespace

// An explicit instantiation must stand in a namespace that encloses its template. The unnamed
// namespace does not, so it is closed before this line and opened again after it.
template class KnownComponent<Popup>;

namespace {

TEST(Stage, WiresControlsAsTheTemplateSays) {
  Stage stage;
  // Builds the same popup around a given operation name. The target "/" is the root of the
  // template, where the Popup component sits.
  const auto popup = [](const std::string& call) {
    return R"({"name": "Popup", "components": [{"type": "Popup"}], "children": [{"name": "Close", "components": [
        {"type": "Image"}, {"type": "Button", "fields": {"OnClick": [{"Target": "/", "Call": ")" +
           call + R"(", "With": 2}]}}], "rect": {"size": [50, 50]}}]})";
  };
  auto& opened = *stage.Open(popup("InvokeClose")).Get<Popup>();
  stage.Tap("Close");
  EXPECT_EQ(opened.Closed, 2);
  try {
    // A wrong operation name is reported when the template is opened, not at the first tap. FAIL
    // is reached only if Open does not throw.
    stage.Open(popup("InvokeClos"));
    FAIL();
  } catch (const TemplateException& caught) {
    EXPECT_EQ(caught.Message(), "/Close: Button: OnClick: Popup has no operation InvokeClos");
  }
}

TEST(Stage, MovesTimeOnlyWhenTold) {
  Stage stage;
  const DateTime start = DateTime::UtcNow();
  const auto delay = Delay(TimeSpan::FromSeconds(2));
  // At 32 frames per second, 1.9 seconds end before frame 64, on which the delay of 2 seconds is
  // due.
  stage.Wait(1.9f);
  EXPECT_FALSE(delay.IsDone());
  stage.WaitUntil([&] { return delay.IsDone(); });
  // The wait stops on the first frame that meets the condition. 64 frames of 1/32 second make
  // exactly 2, so no tolerance is needed.
  EXPECT_EQ((DateTime::UtcNow() - start).TotalSeconds(), 2);
  // The monotonic time of the test clock starts at one hour: 3600 + 2 seconds.
  EXPECT_EQ(Clock::Current()->Monotonic(), TimeSpan::FromSeconds(3602));
  stage.Clock().Set(DateTime(2027, 1, 1));
  EXPECT_EQ(DateTime::UtcNow().Year(), 2027);
  EXPECT_NE(FailureOf([&] { stage.WaitUntil([] { return false; }, 1); }).find("It did not happen"), std::string::npos);
}

class ScoreKeeper : public Object {
 public:
  IPreferences& Preferences = Inject<IPreferences>();
};

TEST(Stage, GivesTheClientItsDeviceAndItsBackend) {
  Stage stage;
  stage.Container().Bind<ScoreKeeper>();
  // Writes through the injected service and reads through Platform, which shows that both lead to
  // the same preferences.
  stage.Container().Get<ScoreKeeper>().Preferences.SetText("best", "12");
  EXPECT_EQ(qs::Platform::Get<IPreferences>().GetText("best"), "12");

  // The answer is keyed by method and path; the host of the request is not part of the key.
  stage.Backend().Answer("GET /best", ScriptedAnswer{.Body = "12"});
  WebRequest request("https://games.example/best");
  request.Send();
  stage.WaitUntil([&] { return request.IsDone(); });
  EXPECT_EQ(request.Answer().Body, "12");
}

TEST(Stage, RaisesAnimationEventsByHand) {
  Stage stage;
  auto& view = stage.Open<OffersView>();
  // The wait has to begin first, since RaiseEvent raises the event at once.
  const auto opened = view.Curtain->WaitForEventAsync("CurtainRose");
  stage.RaiseEvent("Curtain", "CurtainRose");
  EXPECT_TRUE(opened.IsDone());
}

TEST(Stage, ServesBundlesOfScreens) {
  Stage stage;
  // The bundle holds no objects, only an entry that names the class from which the screen is
  // grown.
  stage.Backend().Answer("GET /offers", ScriptedAnswer{.Body = Packed({{"assets.json", R"([
      {"path": "Offers", "type": "skeleton", "value": "OffersView"}])"}})});
  WebRequest request("https://cdn.example/offers");
  // The answer is written to this file, and Assets opens the same path once the request is done.
  request.Target.Path = stage.Platform().Folders->Persistent + "/offers";
  request.Send();
  stage.WaitUntil([&] { return request.IsDone(); });
  const auto bundle = Assets::Current().Open(request.Target.Path);
  stage.Open(*bundle->Load<GameObject>("Offers"));
  EXPECT_TRUE(stage.CanTap("Offers/CloseButton"));
}

class Clumsy : public Component {
  void OnUpdate(float) override { throw IoException("stumbled"); }
};

// Waits a frame before it throws, so the error arises inside the task after Spawn has returned,
// with nobody awaiting it.
Task<> FailLater() {
  co_await NextFrame();
  throw IoException("forgot it");
}

// Causes one error of each kind that Stage watches for: a log entry, an exception from a hook and
// a failed task that was never awaited.
void MakeErrors(Stage& stage) {
  qs::Platform::Get<IEngineLog>().Error("cannot see");
  stage.Canvas().Add<Clumsy>();
  Spawn(FailLater());
  stage.Step();
}

TEST(Stage, FailsTheTestForErrorsThatItDidNotExpect) {
  testing::TestPartResultArray failures;
  {
    // Collects the failures instead of failing this test. The Stage is declared after the reporter
    // and so is destroyed before it, while its failures are still being caught.
    const testing::ScopedFakeTestPartResultReporter reporter(&failures);
    Stage stage;
    MakeErrors(stage);
    stage.ExpectError("stumbled");
    stage.ExpectError("never comes");
  }
  // "stumbled" was expected and did occur, so it is absent. Two unexpected errors remain, followed
  // by the expected one that never came. The assertion stops the test here if the indexes below
  // would not exist.
  ASSERT_EQ(failures.size(), 3);
  EXPECT_NE(std::string(failures.GetTestPartResult(0).message()).find("cannot see"), std::string::npos);
  EXPECT_NE(std::string(failures.GetTestPartResult(1).message()).find("forgot it"), std::string::npos);
  EXPECT_NE(std::string(failures.GetTestPartResult(2).message()).find("never comes"), std::string::npos);

  Stage stage;
  MakeErrors(stage);
  // With all three errors expected, the destructor of this Stage has nothing to report and the
  // test passes.
  for (const char* each : {"cannot see", "stumbled", "forgot it"}) stage.ExpectError(each);
}

}  // namespace
}  // namespace qs
