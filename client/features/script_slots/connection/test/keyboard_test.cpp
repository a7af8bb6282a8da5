/*
 * Runs the keyboard feature from end to end: the fake game sends openKeyboard, the stage's
 * keyboard stands in for the player, and what returns to the game is compared as text. In each
 * test StartGame must come before Ask, since it creates the handler that reacts to the request.
 * Ask then opens a request for a token, and Submit types a text and confirms it. A text for "pet"
 * passes through ScriptedValidator, which can change, refuse or delay it, while "motto" has no
 * validator and its text goes out as typed.
 */
#include <gmock/gmock.h>

#include "base/completion_source.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/features/script_slots/bridge/pellacor_methods.h"
#include "client/features/script_slots/connection/bindings.h"
#include "client/features/script_slots/connection/pellacor_keyboard_handler.h"
#include "client/features/script_slots/testing/fake_pellacor_platform.h"
#include "client/features/slots/player/input_validation.h"
#include "client/features/slots/player/slot_game_logger.h"
#include "engine/input/input_system.h"
#include "engine/input/virtual_keyboard.h"
#include "engine/platform.h"
#include "engine/scene/game_object.h"
#include "engine/testing/stage.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/input_field.h"

namespace qs::script_slots {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Refuses "bad" at once, and answers for "later" when the test says so.
struct ScriptedValidator final : slots::IStringInputValidationOperation {
  // Stays pending until a test completes it, so that another request can arrive while the first
  // text is still being checked.
  CompletionSource<std::string> Later;

  Task<std::string> Validate(std::string input) override {
    if (input == "later") return Later.GetTask();
    if (input == "bad") return Task<std::string>::FromFailure(std::make_exception_ptr(Exception("refused")));
    // The added mark proves that the validator's result is sent and not the typed text: "Rex"
    // reaches the game as "Rex!".
    return Task<std::string>::FromResult(input + "!");
  }
};

class PellacorKeyboardTest : public testing::Test {
 protected:
  void StartGame() {
    auto& container = _stage.Container();
    container.Instance(Self(&_stage.Canvas().Add<utils::VirtualEngine>())).As<utils::IEngineLifecycle>();
    BindPellacorConnection(container);
    const auto validators = std::make_shared<slots::SlotMetaInputValidationCollection>();
    // Registers the validator for this one token, so the tests can compare a checked text with an
    // unchecked one.
    validators->RegisterValidator("pet", _validator);
    const auto logger = Make<slots::SlotGameLogger>();
    _handler =
        Make<PellacorKeyboardHandler>(MakePellacorEvents(*_game, logger), MakePellacorMethods(_game, logger),
                                      container.Resolve<IPellacorKeyboardProvider>(),
                                      std::make_shared<slots::SlotMetaInputValidator>(validators), _stage.Canvas());
    _stage.Step();
  }
  // The token is pasted into the JSON without escaping, so it must not contain quotes or
  // backslashes. Each request allows 1 to 12 characters.
  void Ask(const std::string& token) {
    _game->Send("openKeyboard", R"({"tokenName":")" + token + R"(","inputConfig":[{"minInputLength":1,)" +
                                    R"("maxInputLength":12,"keyboardType":"NamePhonePad"}]})");
  }
  // Typing and confirming happen in separate frames, and two more frames pass before the caller
  // looks at the outcome.
  void Submit(const std::string& text) {
    _stage.Keyboard().SetText(text);
    _stage.Step();
    _stage.Keyboard().Submit();
    _stage.Step(2);
  }
  bool IsOpen() { return _stage.Keyboard().IsVisible(); }

  // Declared before the handler and therefore destroyed after it, because the handler is built on
  // this stage's canvas.
  Stage _stage;
  const std::shared_ptr<FakePellacorPlatform> _game = std::make_shared<FakePellacorPlatform>();
  const std::shared_ptr<ScriptedValidator> _validator = std::make_shared<ScriptedValidator>();
  // Null until StartGame runs. This leaves a test room to replace a platform service before the
  // handler is built.
  std::shared_ptr<PellacorKeyboardHandler> _handler;
};

TEST_F(PellacorKeyboardTest, SendsTheTextThatThePlayerTyped) {
  StartGame();
  EXPECT_FALSE(IsOpen());
  Ask("motto");
  ASSERT_TRUE(IsOpen());
  EXPECT_EQ(_stage.Keyboard().Options.CharacterLimit, 12);
  EXPECT_EQ(_stage.Keyboard().Options.Type, KeyboardType::NamePhonePad);
  // The input field exists while the on-screen keyboard is open, but it is fully transparent.
  EXPECT_EQ(_stage.Find("ProxyInputFieldPanel").Get<CanvasGroup>()->Alpha(), 0);
  // The text has 13 characters and the limit is 12, so the last "g" is cut off. The markup in it
  // must arrive unchanged.
  Submit("sure <b>thing");
  EXPECT_THAT(_game->TakeCalls(),
              ElementsAre(R"(sendKeyboardTextString {"tokenName":"motto","value":"sure <b>thin"})"));
  EXPECT_FALSE(IsOpen());
}

TEST_F(PellacorKeyboardTest, ComesBackEmptyAfterATextThatIsRefused) {
  StartGame();
  Ask("pet");
  // A refused text sends nothing and opens the keyboard again with an empty text. The request
  // stays open, so the next Submit answers it without another Ask.
  Submit("bad");
  ASSERT_TRUE(IsOpen());
  EXPECT_EQ(_stage.Keyboard().Options.Text, "");
  EXPECT_THAT(_game->TakeCalls(), IsEmpty());
  Submit("Rex");
  EXPECT_THAT(_game->TakeCalls(), ElementsAre(R"(sendKeyboardTextString {"tokenName":"pet","value":"Rex!"})"));
}

TEST_F(PellacorKeyboardTest, KeepsToTheLatestRequest) {
  StartGame();
  Ask("pet");
  _stage.Keyboard().SetText("Re");
  _stage.Step();
  // Asking again while the keyboard is open must not lose what the player has typed so far.
  Ask("pet");
  EXPECT_EQ(_stage.Find("ProxyInputFieldPanel").Get<InputField>()->GetText(), "Re");
  // The keyboard closes on confirmation, although the validator has not answered yet.
  Submit("later");
  EXPECT_FALSE(IsOpen());
  Ask("motto");
  // The answer for "pet" arrives when "motto" is already the current request, so it has to be
  // dropped.
  _validator->Later.TrySetResult("Rex");
  EXPECT_TRUE(IsOpen()) << "the first text must neither answer nor close the second request";
  EXPECT_THAT(_game->TakeCalls(), IsEmpty());
  Submit("go");
  EXPECT_THAT(_game->TakeCalls(), ElementsAre(R"(sendKeyboardTextString {"tokenName":"motto","value":"go"})"));
}

TEST_F(PellacorKeyboardTest, TellsTheGameWhenThePlayerCancels) {
  StartGame();
  // No request is open yet, so this must send nothing. The check below proves it by finding only
  // the cancellation of "motto".
  _handler->CancelKeyboardInput();
  Ask("motto");
  _stage.Step();
  _stage.Keyboard().Cancel();
  _stage.Step(3);
  EXPECT_THAT(_game->TakeCalls(), ElementsAre(R"(keyboardInputCancel {"tokenName":"motto"})"));
  // The request for "motto" has already ended, so a second cancellation must not be reported.
  _handler->CancelKeyboardInput();
  Ask("pet");
  // Cancelling from code closes the keyboard at once, without a frame in between, and tells the
  // game in the same way as the player's own cancellation.
  _handler->CancelKeyboardInput();
  EXPECT_FALSE(IsOpen());
  EXPECT_THAT(_game->TakeCalls(), ElementsAre(R"(keyboardInputCancel {"tokenName":"pet"})"));

  // A touch on the game hides the keyboard, which is no answer.
  Ask("pet");
  _stage.Engine().Get<InputSystem>().Select(nullptr);
  _stage.Step();
  EXPECT_FALSE(IsOpen());
  EXPECT_THAT(_game->TakeCalls(), IsEmpty());
}

TEST_F(PellacorKeyboardTest, LetsTheGameCloseOnlyAKeyboardThatIsHidden) {
  StartGame();
  // The message may arrive with no request open, and even without a payload. Neither may disturb
  // the request that follows.
  _game->Send("keyboardCanceled", R"({"tokenName":"motto"})");
  _game->Send("keyboardCanceled");
  Ask("motto");
  // The token matches the open request, yet the keyboard stays, because the player can still see
  // and use it.
  _game->Send("keyboardCanceled", R"({"tokenName":"motto"})");
  EXPECT_TRUE(IsOpen());

  // The second call checks that disposing can be repeated. Afterwards the handler must ignore
  // requests, and its panel must be gone from the canvas after the next frame.
  _handler->Dispose();
  _handler->Dispose();
  EXPECT_FALSE(IsOpen());
  Ask("motto");
  EXPECT_FALSE(IsOpen());
  _stage.Step();
  EXPECT_EQ(_stage.Canvas().FindChild("ProxyInputFieldPanel"), nullptr);
}

TEST_F(PellacorKeyboardTest, ShowsTheFieldWhereThePlayerTypesOnKeys) {
  // Has to come before StartGame, so that the handler is built with this keyboard in place. Here
  // the player types on keys, so the field itself must be visible, unlike in the first test.
  Platform::Use<IOnScreenKeyboard>(std::make_shared<VirtualKeyboard>(false));
  StartGame();
  EXPECT_FALSE(_stage.Shows("Pellacor Input Field Proxy"));
  Ask("pet");
  _stage.Step();
  EXPECT_TRUE(_stage.Shows("Pellacor Input Field Proxy"));
  EXPECT_TRUE(_stage.Shows("Type Text..."));
  auto& input = _stage.Engine().Get<InputSystem>();
  input.TypeText("Rex");
  _stage.Step();
  EXPECT_TRUE(_stage.Shows("Rex"));
  input.PressKey(Key::Enter);
  _stage.Step();
  EXPECT_THAT(_game->TakeCalls(), ElementsAre(R"(sendKeyboardTextString {"tokenName":"pet","value":"Rex!"})"));
  EXPECT_FALSE(_stage.Shows("Pellacor Input Field Proxy"));
}

}  // namespace
}  // namespace qs::script_slots
