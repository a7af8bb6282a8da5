/*
 * Plays pointer and keyboard-field input against buttons, click, drag and swipe detectors, menus
 * and number inputs, and checks the events and looks that result. The fixture loads three texts
 * and sends pointer actions through the engine's InputSystem, stepping the stage after an action
 * so that widgets see it in its own frame. Most gestures start at the middle of the screen, where
 * AddSurface places a 400 by 400 target; kElsewhere lies outside it. Listeners append to a local
 * record, which tests clear between gestures.
 */
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/gui/effects/ui_shine_effect_controller.h"
#include "client/gui/widgets/button_localization.h"
#include "client/gui/widgets/button_text.h"
#include "client/gui/widgets/button_with_shine_effect.h"
#include "client/gui/widgets/draggable_component.h"
#include "client/gui/widgets/game_tile_button_effects.h"
#include "client/gui/widgets/generic_expiry_view.h"
#include "client/gui/widgets/invisible_button_with_color.h"
#include "client/gui/widgets/long_click_detector.h"
#include "client/gui/widgets/number_input.h"
#include "client/gui/widgets/number_selection_input.h"
#include "client/gui/widgets/outside_touch_detector.h"
#include "client/gui/widgets/selectable_object.h"
#include "client/gui/widgets/swipe_detector.h"
#include "engine/input/input_system.h"
#include "engine/input/virtual_keyboard.h"
#include "engine/testing/stage.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace qs::widgets {
namespace {

constexpr Vector2 kElsewhere{1900, 1060};

class InputWidgets : public testing::Test {
 protected:
  InputWidgets() {
    utils::ApplicationFacade::Initialize({.LocalizationManager = localisation::MakeTexts(
                                              {{"COLLECT", "Collect"}, {"COLLECTED", "Collected"}, {"GONE", "Gone"}})});
  }
  ~InputWidgets() override { utils::ApplicationFacade::Clear(); }

  // Something to touch in the middle of the screen.
  GameObject& AddSurface() {
    GameObject& surface = _stage.Canvas().AddChild("Surface");
    surface.Rect().SetSizeDelta({400, 400});
    surface.Add<Image>();
    return surface;
  }
  void Press(Vector2 at = kMiddle) { Send(&InputSystem::PressPointer, at, PointerButton::Primary); }
  void Move(Vector2 to) { Send(&InputSystem::MovePointer, to); }
  void Release(Vector2 at = kMiddle) { Send(&InputSystem::ReleasePointer, at); }
  void Tap(Vector2 at = kMiddle) {
    Press(at);
    Release(at);
  }

  static constexpr Vector2 kMiddle{960, 540};
  Stage _stage;

 private:
  // Calls the given InputSystem method for pointer 0. The step belongs to the helper: without it a
  // press and its release would fall into the same frame.
  template <class Method, class... Args>
  void Send(Method method, Args... args) {
    (_stage.Engine().Get<InputSystem>().*method)(0, args...);
    _stage.Step();
  }
};

TEST_F(InputWidgets, GameTileGivesWayAndBouncesBack) {
  GameObject& tile = AddSurface();
  auto& effects = tile.Add<GameTileButtonEffects>();
  auto& image = *tile.Get<Image>();
  effects.Graphics = std::vector<Handle<Graphic>>{&image};
  effects.PressedColor = {1, 0, 0, 1};
  const auto scale = [&] { return tile.Rect().LocalScale().X; };
  Press();
  EXPECT_EQ(scale(), 0.98f);
  EXPECT_EQ(*image.Tint, Color(1, 0, 0, 1));
  Release();
  EXPECT_EQ(*image.Tint, Color());
  EXPECT_LT(scale(), 1);
  // One frame into the bounce. The second tap comes while the first bounce still runs and must
  // give this same value, which proves a restart rather than a continuation.
  const float soonAfter = scale();
  _stage.Wait(0.1f);
  EXPECT_GT(scale(), soonAfter);
  Tap();
  EXPECT_EQ(scale(), soonAfter) << "the second click begins anew";
  _stage.Wait(0.4f);
  EXPECT_EQ(scale(), 1);
  Press();
  // Letting go outside the tile restores the scale at once, without a bounce.
  Release(kElsewhere);
  EXPECT_EQ(scale(), 1) << "that was no click";
}

TEST_F(InputWidgets, ButtonsSayAndShowThatTheyCannotBeUsed) {
  auto& text = _stage.Open<ButtonText>();
  // Hidden while the caption is added, so that its label is set before it wakes.
  text.Owner().SetActive(false);
  auto& caption = text.Owner().Add<ButtonLocalization>();
  caption.Label = &text.Label->Owner().Add<Localizable>();
  text.Owner().SetActive(true);
  caption.SetEnabledLocalisation("COLLECT");
  caption.SetDisabledLocalisation("COLLECTED");
  app::ButtonTextStyles styles;
  const auto styleOf = [](const Color& color) {
    const auto style = Make<app::TextStyle>();
    style->UseColor = true;
    style->TextColor = color;
    return style;
  };
  styles.Default = styleOf({0, 1, 0, 1});
  styles.Disabled = styleOf({1, 0, 0, 1});
  styles.OverrideSpriteState = true;
  styles.SpriteState->Disabled = std::make_shared<Sprite>();
  text.ApplyStyles(styles);
  // The disabled sprite from the styles is shown through this transition.
  text.Button->HowShown = Selectable::Transition::SpriteSwap;
  auto& image = dynamic_cast<Image&>(*text.Button->TargetGraphic);
  EXPECT_EQ(text.Label->GetText(), "Collect");
  EXPECT_EQ(*text.Label->Tint, Color(0, 1, 0, 1));

  text.Button->Interactable = false;
  EXPECT_EQ(text.Button->CurrentState, SelectionState::Disabled);
  EXPECT_EQ(text.Label->GetText(), "Collected");
  EXPECT_EQ(*text.Label->Tint, Color(1, 0, 0, 1));
  EXPECT_EQ(image.GetOverrideSprite(), styles.SpriteState->Disabled.Get());
  // A text changed for the state now shown appears immediately.
  caption.SetDisabledLocalisation("GONE");
  EXPECT_EQ(text.Label->GetText(), "Gone");

  // While disabled, the caption ignores the button; enabling it again makes it catch up with the
  // current state.
  caption.SetEnabled(false);
  text.Button->Interactable = true;
  EXPECT_EQ(text.Label->GetText(), "Gone") << "it no longer follows";
  caption.SetEnabled(true);
  EXPECT_EQ(text.Label->GetText(), "Collect");
}

TEST_F(InputWidgets, InvisibleButtonIsSeenWhilePressed) {
  GameObject& surface = AddSurface();
  // The image and colour have to be set before the effect wakes. From then on the image is fully
  // transparent until pressed.
  surface.SetActive(false);
  auto& effect = surface.Add<InvisibleButtonWithColor>();
  effect.ButtonImage = surface.Get<Image>();
  effect.PressColor = {0, 0, 1, 1};
  surface.SetActive(true);
  EXPECT_EQ(surface.Get<Image>()->Tint->A, 0);
  Press();
  EXPECT_EQ(*surface.Get<Image>()->Tint, Color(0, 0, 1, 1));
  Release();
  EXPECT_EQ(surface.Get<Image>()->Tint->A, 0);
}

TEST_F(InputWidgets, ButtonShinesWhileItCanBeUsed) {
  auto& shine = _stage.Open<effects::UIShineEffectController>();
  ButtonWithShineEffect& button = *shine.Button;
  const auto isShiningSoon = [&] {
    _stage.Wait(1);
    return shine.TargetImage->SharedMaterial()->GetFloat("_ShinePosition") > 0;
  };
  EXPECT_FALSE(button.GetInteractable());
  button.SetInteractable(false);
  EXPECT_FALSE(button.IsInteractable());
  EXPECT_FALSE(isShiningSoon());
  button.SetInteractable(true);
  EXPECT_TRUE(button.IsInteractable());
  EXPECT_TRUE(isShiningSoon());
  // The shine was above zero just before, so hiding the button must also take it back, and making
  // a hidden button interactable must not start it again.
  button.Owner().SetActive(false);
  button.SetInteractable(true);
  EXPECT_FALSE(isShiningSoon());
}

TEST_F(InputWidgets, LongPressIsNoTap) {
  auto& detector = AddSurface().Add<LongClickDetector>();
  detector.HoldDuration = 0.5f;
  std::string heard;
  detector.OnSingleClick += [&] { heard += "tap "; };
  detector.OnLongClick += [&] { heard += "long "; };
  const auto press = [&](float seconds) {
    heard.clear();
    Press();
    _stage.Wait(seconds);
    // Marks the moment before release, so the record shows whether an event came during the hold
    // or after it. A long click is heard during the hold and takes away the tap.
    heard += "up ";
    Release();
    return heard;
  };
  EXPECT_EQ(press(0.3f), "up tap ");
  EXPECT_EQ(press(0.8f), "long up ");
  EXPECT_EQ(press(0.3f), "up tap ");
  // Waits past the hold time to show that a finished tap brings no late long click.
  _stage.Wait(1);
  EXPECT_EQ(heard, "up tap ");

  // The hold is measured in scaled time: with time stopped, even a long wait ends as a tap.
  _stage.Engine().SetTimeScale(0);
  EXPECT_EQ(press(2), "up tap ");
  _stage.Engine().SetTimeScale(1);
  heard.clear();
  // Two ways to cancel a press share one check: leaving the surface, and disabling the detector
  // while it is held. Neither may give a tap or a long click.
  Press();
  Move(kElsewhere);
  _stage.Wait(1);
  Release(kElsewhere);
  Press();
  detector.SetEnabled(false);
  _stage.Wait(1);
  Release();
  EXPECT_EQ(heard, "");
}

TEST_F(InputWidgets, GrownLongPressDetectorStillHearsTaps) {
  auto& detector = _stage.Open<LongClickDetector>();
  // Gives the pointer something to hit.
  detector.Owner().Add<Image>();
  int taps = 0;
  detector.OnSingleClick += [&] { ++taps; };
  _stage.Tap(detector);
  EXPECT_EQ(taps, 1);
}

TEST_F(InputWidgets, GrownLabelTakesAPlainTextWhileItIsHidden) {
  const auto hidden = GrowTemplate<Localizable>();
  // Hidden before it is opened, so the label gets its text before it first wakes. That text is
  // none of the loaded ones and must survive activation as it is.
  hidden->SetActive(false);
  auto& label = *_stage.Open(*hidden).Get<Localizable>();
  label.Translate("Ada");
  label.Owner().SetActive(true);
  EXPECT_EQ(_stage.TextOf(label), "Ada");
}

TEST_F(InputWidgets, OnlyAQuickDragIsASwipe) {
  GameObject& surface = AddSurface();
  auto& swipes = surface.Add<SwipeDetector>();
  auto& drags = surface.Add<DraggableComponent>();
  std::vector<float> heard;
  std::vector<Vector3> dragged;
  swipes.SwipeHappened += [&](float distance) { heard.push_back(distance); };
  for (auto* event : {&drags.DragStarted, &drags.Drag, &drags.DragEnded}) {
    *event += [&](Vector3 position) { dragged.push_back(position); };
  }
  const auto drag = [&](std::initializer_list<float> steps) {
    heard.clear();
    Vector2 at = kMiddle;
    Press(at);
    for (const float step : steps) Move(at = at + Vector2{step, 0});
    Release(at);
    return heard;
  };
  // Single steps count, not their sum: after the first step 25 are covered, but no step is longer
  // than 10. In the next drag the step of 15 is reported, and the later ones are not, so a drag
  // gives at most one swipe. Leftward is positive. The first step is never reported itself, as the
  // last drag shows with -12 rather than -11.
  EXPECT_EQ(drag({-11, -5, -5, -10, -5}), std::vector<float>());
  EXPECT_EQ(drag({-11, -15, -20, 30}), std::vector<float>{15});
  EXPECT_EQ(drag({11, 12}), std::vector<float>{-12});
  dragged.clear();
  drag({20, 10});
  // The first move raises both DragStarted and Drag at 980, the second Drag at 990, and the
  // release DragEnded at the same place.
  EXPECT_EQ(dragged, (std::vector<Vector3>{{980, 540}, {980, 540}, {990, 540}, {990, 540}}));
}

TEST_F(InputWidgets, TouchOutsideClosesAMenu) {
  GameObject& menu = AddSurface();
  auto& detector = menu.Add<OutsideTouchDetector>();
  detector.Menu = &menu.Add<DeselectHandler>();
  int outside = 0;
  detector.ClickedOutside += [&] { ++outside; };
  detector.SetAsSelected();
  Tap(kElsewhere);
  EXPECT_EQ(outside, 0) << "it was not asked to look";

  // Enabling twice must not make the detector count twice.
  detector.SetEnabled(true);
  detector.SetEnabled(true);
  detector.SetAsSelected();
  Tap();
  EXPECT_EQ(outside, 0);
  GameObject& button = menu.AddChild("Button");
  button.Add<Image>();
  button.Add<Button>();
  Tap();
  // Touching the child button takes the selection away from the menu, so one more frame gives the
  // detector time to react wrongly.
  _stage.Step();
  EXPECT_EQ(outside, 0) << "it is a part of the menu";
  // Only the first tap counts, because the menu is no longer selected at the second.
  Tap(kElsewhere);
  Tap(kElsewhere);
  EXPECT_EQ(outside, 1);

  auto& tooltip = _stage.Canvas().AddChild("Tooltip").Add<SelectableObject>();
  tooltip.Deselected += [&] { ++outside; };
  tooltip.SetAsSelected();
  Tap();
  EXPECT_EQ(outside, 2);
}

TEST_F(InputWidgets, AnyTouchHidesWhatWantsThat) {
  GameObject& hint = _stage.Open(R"({"name": "Hint", "components": [{"type": "DisableSceneObjectOnClick"}]})");
  // A step without a touch must leave the hint alone; the press then lands far from the middle,
  // since the place does not matter.
  _stage.Step();
  EXPECT_TRUE(hint.IsActive());
  Press(kElsewhere);
  EXPECT_FALSE(hint.IsActive());
}

class AgeView final : public Component {
 public:
  Record<NumberInput> Typed{"_typed"};
  Record<NumberSelectionInput> Chosen{"_chosen"};
};

TEST_F(InputWidgets, TypedNumberMustLieInItsRange) {
  auto& view = _stage.Open<AgeView>();
  NumberInput& input = *view.Typed;
  InputField& field = *input.NumberInputField;
  input.Initialise("Year", 1900, 2026);
  EXPECT_EQ(input.LabelText->GetText(), "Year");
  std::vector<int> heard;
  input.OnValueChanged += [&](int value) { heard.push_back(value); };
  struct Case {
    const char *Typed, *Kept;
    int Heard;
    bool IsSet;
    int Value;
  };
  // The cases build on one another, so their order matters: a rejected entry clears IsValueSet but
  // keeps the last good Value. Characters other than digits are dropped, so "19a8" becomes 198 and
  // "-2 026" becomes 2026, which is still in range. Empty text and a number too large for int are
  // heard as 0. Listeners hear one change per entry, even when the text was corrected.
  for (const Case& each : {Case{"19a8", "198", 198, false, 0}, Case{"1984", "1984", 1984, true, 1984},
                           Case{"2027", "2027", 2027, false, 1984}, Case{"-2 026", "2026", 2026, true, 2026},
                           Case{"99999999999", "99999999999", 0, false, 2026}, Case{"", "", 0, false, 2026}}) {
    SCOPED_TRACE(each.Typed);
    heard.clear();
    field.SetText(each.Typed);
    EXPECT_EQ(field.GetText(), each.Kept);
    EXPECT_EQ(heard, std::vector<int>{each.Heard});
    EXPECT_EQ(input.IsValueSet, each.IsSet);
    EXPECT_EQ(input.Value, each.Value);
  }
  // Gives Clear something to remove; it must do so without telling listeners.
  field.SetText("5");
  heard.clear();
  input.Clear();
  EXPECT_EQ(field.GetText(), "");
  EXPECT_TRUE(heard.empty());
}

TEST_F(InputWidgets, OneOfSeveralNumbersIsChosen) {
  auto& view = _stage.Open<AgeView>();
  NumberSelectionInput& input = *view.Chosen;
  input.Initialise("Age", {{"young", 17}, {"old", 70}, {"as old", 70}});
  int heard = 0;
  input.OnValueChanged += [&](int value) { heard = value; };
  // Clicks a choice and draws the row as text, with x for a label in its selected colour.
  const auto choose = [&](int index) {
    const auto choices = input.SelectionObjectsParent->GetAllInChildren<NumberSelectionObject>();
    choices.at(index)->Button->Click();
    std::string selected;
    for (const auto* each : choices) selected += *each->LabelText->Tint == each->SelectedColour ? 'x' : '-';
    return selected;
  };
  EXPECT_FALSE(input.IsValueSet);
  EXPECT_EQ(choose(0), "x--");
  EXPECT_EQ(choose(1), "-x-");
  EXPECT_EQ(choose(1), "-x-");
  // Both entries stand for 70, so choosing the second leaves the first marked. Choosing the first
  // did not mark the second.
  EXPECT_EQ(choose(2), "-xx");
  EXPECT_TRUE(input.IsValueSet);
  EXPECT_EQ(input.Value, 70);
  EXPECT_EQ(heard, 70);
}

TEST_F(InputWidgets, ExpiredOfferIsClosedByItsScreen) {
  auto& view = _stage.Open<GenericExpiryView>();
  int clicks = 0;
  view.OkClicked += [&] { ++clicks; };
  _stage.Tap(view.OkButton);
  EXPECT_EQ(clicks, 1);
  // Hides the whole view, not just its button.
  view.SetExpiryButtonVisibility(false);
  EXPECT_FALSE(view.Owner().IsActive());
}

}  // namespace
}  // namespace qs::widgets
