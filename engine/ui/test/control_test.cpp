/*
 * Drives buttons, toggles, sliders, input fields and dropdowns through simulated touches and keys,
 * and checks what their listeners hear. Listeners append to the string _calls, and Take returns
 * and empties it, so each check covers what happened since the one before and also proves the
 * order of calls. Controls are placed by rectangles in screen coordinates, which the taps then aim
 * at.
 */
#include "engine/scene/operation.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/input_field.h"
#include "engine/ui/slider.h"
#include "engine/ui/test/ui_fixture.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "engine/ui/toggle_group.h"

namespace qs {
namespace {

class ControlTest : public UiTest {
 protected:
  // Puts the image and the control on one object and makes the image the target graphic, so the
  // control has a surface to touch and to tint.
  template <class T>
  T& AddControl(const Rectangle& area, GameObject* parent = nullptr) {
    Image& image = Add<Image>(area, parent);
    T& control = image.Owner().Add<T>();
    control.TargetGraphic = &image;
    return control;
  }
  std::string Take() { return std::exchange(_calls, {}); }
  std::string _calls;
};

// Offers an operation that a bound call can find by its name, and records the argument it was
// called with.
class Popup : public Component {
 public:
  std::string Calls;

 private:
  void InvokeClose(int result) { Calls += "close" + std::to_string(result) + " "; }
  Operation _close{"InvokeClose", &Popup::InvokeClose};
};

TEST_F(ControlTest, AButtonCallsWhatTheTemplateWiredAndThenItsListeners) {
  Button& button = AddControl<Button>({0, 0, 100, 100});
  Popup& popup = button.Owner().Add<Popup>();
  BoundCall& call = button.OnClick.Add();
  call.Target = &button.Owner();
  call.Call = "InvokeClose";
  call.With = Constant(2);
  // Reads popup.Calls when it runs, so close2 in the result proves that the wired call came before
  // the listeners. It is kept in a variable because it is removed again below.
  const Action first = [&] { _calls += popup.Calls + "first "; };
  button.Clicked += first;
  button.Clicked += [&] { _calls += "second "; };
  Tap({50, 50});
  EXPECT_EQ(Take(), "close2 first second ");

  button.Clicked -= first;
  button.OnClick.Clear();
  Tap({50, 50});
  EXPECT_EQ(Take(), "second ");
  button.Clicked.Clear();
  Tap({50, 50});
  EXPECT_EQ(Take(), "");
}

// Writes down each transition as the number of its state, with an exclamation mark if it was
// instant: "0! " is Normal shown at once, "4 " is Disabled with a fade.
class StateRecorder : public Button {
 public:
  std::string States;
  void OnStateTransition(SelectionState state, bool isInstant) override {
    Button::OnStateTransition(state, isInstant);
    States += std::to_string(static_cast<int>(state)) + (isInstant ? "! " : " ");
  }
  std::string Take() { return std::exchange(States, {}); }
};

TEST_F(ControlTest, AControlShowsWhetherItCanBeUsed) {
  StateRecorder& button = AddControl<StateRecorder>({0, 0, 100, 100});
  button.Clicked += [&] { _calls += "click "; };
  EXPECT_EQ(button.Take(), "0! ");
  Press({50, 50});
  EXPECT_EQ(button.CurrentSelectionState(), SelectionState::Pressed);
  Release({50, 50});
  EXPECT_EQ(button.CurrentSelectionState(), SelectionState::Selected);
  // A tap on an empty place takes the selection away from the button.
  Tap({500, 500});
  EXPECT_EQ(button.CurrentSelectionState(), SelectionState::Normal);
  EXPECT_EQ(Take(), "click ");
  // The tint changes over the following frames, so the fade has to finish before the colour is
  // compared.
  Step(2);
  EXPECT_EQ(button.TargetGraphic->StateTint, Color());
  button.Take();

  button.Interactable = false;
  EXPECT_EQ(button.Take(), "4 ");
  Tap({50, 50});
  EXPECT_EQ(Take(), "");
  Step(2);
  EXPECT_EQ(button.TargetGraphic->StateTint, *button.Colors->Disabled);

  button.Interactable = true;
  button.Take();
  CanvasGroup& group = Root.Add<CanvasGroup>();
  group.Interactable = false;
  // The button notices a change in a group above it without any pointer event.
  EXPECT_EQ(button.Take(), "4 ");
  Tap({50, 50});
  EXPECT_EQ(Take(), "");
  CanvasGroup& own = button.Owner().Add<CanvasGroup>();
  // The group on Root still forbids use, but the button's own group cuts it off from that.
  own.IgnoreParentGroups = true;
  EXPECT_TRUE(button.IsInteractable());
}

TEST_F(ControlTest, OneToggleOfAGroupIsOn) {
  ToggleGroup& group = Root.Add<ToggleGroup>();
  std::vector<Toggle*> toggles;
  for (int i = 0; i < 3; ++i) {
    Toggle& toggle = AddControl<Toggle>({100.0f * static_cast<float>(i), 0, 100, 100});
    toggle.Changed += [this, i](bool on) { _calls += std::to_string(i) + (on ? "on " : "off "); };
    toggle.SetGroup(&group);
    toggles.push_back(&toggle);
  }
  toggles[0]->SetOn(true);
  EXPECT_EQ(Take(), "0on ");
  Tap({150, 50});
  // The toggle that gives way reports before the one that was tapped.
  EXPECT_EQ(Take(), "0off 1on ");
  Tap({150, 50});  // the last one stays on
  EXPECT_EQ(Take(), "");
  // Silence covers the whole group: toggle 1 goes off here without a call either.
  toggles[2]->SetOnSilently(true);
  EXPECT_EQ(Take(), "");
  EXPECT_EQ(group.Active(), toggles[2]);
  group.SetAllOff();
  // This empties the group although MayBeEmpty is not set yet; that setting matters for taps, as
  // the last two show.
  EXPECT_EQ(Take(), "2off ");
  group.MayBeEmpty = true;
  Tap({50, 50});
  Tap({50, 50});
  EXPECT_EQ(Take(), "0on 0off ");
}

TEST_F(ControlTest, ASliderFollowsTheFingerWithinItsRange) {
  Slider& slider = AddControl<Slider>({100, 0, 200, 40});
  Image& fill = Add<Image>({}, &slider.Owner());
  slider.FillRect = &fill.Rect();
  slider.MaxValue = 10;
  slider.WholeNumbers = true;
  slider.Changed += [&](float value) { _calls += std::to_string(static_cast<int>(value)) + " "; };
  Press({160, 20});
  Move({225, 20});
  Release({900, 20});
  // The track runs from 100 to 300. The press at 160 is 0.3 of it and gives 3, 225 gives 6.25,
  // which rounds to 6, and 900 lies beyond the end and stops at 10.
  EXPECT_EQ(Take(), "3 6 10 ");
  slider.SetValueSilently(4.4f);
  EXPECT_EQ(Take(), "");
  EXPECT_EQ(slider.Value(), 4);
  // 4.4 was rounded to 4 before it was shown, so the fill ends at 0.4.
  EXPECT_EQ(fill.Rect().AnchorMax(), Vector2(0.4f, 1));
  slider.MinValue = 5;
  // The value 4 is now below the range and is raised to 5, and the listener hears of it.
  EXPECT_EQ(Take(), "5 ");
  EXPECT_EQ(slider.NormalizedValue(), 0);
}

// Wires a field to the text that displays it and logs its three events with their text. Both
// members are created by their initializers before the constructor's body runs, so the body can
// connect them.
class InputFieldTest : public ControlTest {
 protected:
  InputFieldTest() {
    Field.TextComponent = &Shown;
    Field.Changed += [this](const std::string& text) { _calls += "changed:" + text + " "; };
    Field.Submitted += [this](const std::string& text) { _calls += "submitted:" + text + " "; };
    Field.EndEdit += [this](const std::string& text) { _calls += "end:" + text + " "; };
  }
  InputField& Field = AddControl<InputField>({0, 0, 300, 50});
  Text& Shown = Add<Text>({0, 0, 300, 50});
};

TEST_F(InputFieldTest, TakesItsTextFromTheDevicesKeyboard) {
  // The text covers the same area as the field and would otherwise take the taps.
  Shown.CatchesTouches = false;
  Field.SetTextSilently("old");
  EXPECT_EQ(Take(), "");
  Tap({50, 20});
  ASSERT_TRUE(Keyboard->IsVisible());
  EXPECT_EQ(Keyboard->Options.Text, "old");
  Keyboard->SetText("new");
  Step();
  EXPECT_EQ(Shown.GetText(), "new");
  Keyboard->Submit();
  Step();
  EXPECT_EQ(Take(), "changed:new submitted:new end:new ");
  EXPECT_FALSE(Field.IsFocused());

  Tap({50, 20});
  Keyboard->SetText("wrong");
  Step();
  Keyboard->Cancel();
  Step();
  EXPECT_TRUE(Field.WasCancelled());
  // Cancelling puts back the text from before the edit. That counts as a change, but not as a
  // submission.
  EXPECT_EQ(Take(), "changed:wrong changed:new end:new ");

  Tap({50, 20});
  Tap({800, 700});
  EXPECT_FALSE(Keyboard->IsVisible());
  // A tap elsewhere ends the edit and keeps the text, without submitting it.
  EXPECT_EQ(Take(), "end:new ");
}

// The listener starts a new edit while the old one is still ending. The end of the old one is
// still reported, and it must not close the keyboard or take the focus from the new one.
TEST_F(InputFieldTest, CanBeEditedAgainByAListenerOfItsSubmission) {
  Field.Submitted += [this](const std::string&) { Field.Activate(); };
  Field.Activate();
  Keyboard->Submit();
  Step(2);
  EXPECT_TRUE(Field.IsFocused());
  EXPECT_TRUE(Keyboard->IsVisible());
  EXPECT_EQ(Take(), "submitted: end: ");
  Field.Deactivate();
}

TEST_F(InputFieldTest, TakesItsTextFromRealKeys) {
  Platform::Use<IOnScreenKeyboard>(std::make_shared<VirtualKeyboard>(false));
  Field.Activate();
  Input.TypeText("card");
  // The cursor now stands before the d, so the accented letter lands between r and d. The first
  // Backspace removes it and the second removes the r, which leaves cad.
  Input.PressKey(Key::Left);
  Input.TypeText("\u00e9");
  Input.PressKey(Key::Backspace);
  Input.PressKey(Key::Backspace);
  Input.PressKey(Key::Enter);
  Step();
  EXPECT_EQ(Take(), "changed:card changed:car\u00e9d changed:card changed:cad submitted:cad end:cad ");

  // Changes the text from inside its own notification. The silent setter is needed, or each cut
  // would notify this listener again.
  Field.Changed += [this](const std::string& text) { Field.SetTextSilently(text.substr(0, 1)); };
  Field.Activate();
  for (const char* letter : {"a", "b", "c"}) Input.TypeText(letter);
  Step();
  EXPECT_EQ(Field.GetText(), "c") << "the listener cut it short each time";

  // The field is still being edited in the first round and keeps the key press to itself. In the
  // second round nothing is being edited, and the press gets through.
  for (const bool isEditing : {true, false}) {
    Input.PressKey(Key::Back);
    Step();
    EXPECT_EQ(Input.BackPressed(), !isEditing) << "the first press only cancels the edit";
    EXPECT_FALSE(Field.IsFocused());
  }
}

TEST_F(InputFieldTest, KeepsToWhatItIsFor) {
  struct Case {
    ContentType Type;
    const char* Typed;
    const char* Kept;
  };
  // Typed text is filtered, not refused as a whole. The integer keeps its leading minus but loses
  // the point, the letter and the second minus; the address loses the space, the doubled dot and
  // the second @.
  const Case cases[] = {
      {ContentType::Standard, "19a8\n", "19a8"},
      {ContentType::IntegerNumber, "-1.9a-8", "-198"},
      {ContentType::DecimalNumber, "1.9.8", "1.98"},
      {ContentType::Alphanumeric, "a b_1", "ab1"},
      {ContentType::Name, "mary  o'NEIL smith", "Mary O'Neil Smith"},
      {ContentType::EmailAddress, "a b@c..d@e", "ab@c.de"},
      {ContentType::Pin, "1-2", "12"},
  };
  for (const Case& each : cases) {
    Field.Content = each.Type;
    Field.SetText(each.Typed);
    EXPECT_EQ(Field.GetText(), each.Kept);
  }
  // The last row leaves a Pin of two digits in the field, and these are shown masked.
  EXPECT_EQ(Shown.GetText(), "**");
  Field.Content = ContentType::Standard;
  Field.CharacterLimit = 3;
  // After ab one unit is left: the wide character is skipped as a whole, and the c behind it still
  // fits.
  Field.SetText("ab\U0001F3B0c");  // a character of two units doesn't fit
  EXPECT_EQ(Field.GetText(), "abc");
}

TEST_F(ControlTest, ADropdownOffersItsOptions) {
  Dropdown& dropdown = AddControl<Dropdown>({0, 400, 200, 50});
  Text& caption = Add<Text>({0, 400, 200, 50}, &dropdown.Owner());
  dropdown.CaptionText = &caption;
  GameObject& list = Add<Image>({0, 100, 200, 300}, &dropdown.Owner()).Owner();
  DropdownItem& item = AddControl<DropdownItem>({0, 100, 200, 50}, &list);
  item.Label = &Add<Text>({0, 100, 200, 50}, &item.Owner());
  // The list is just a template and stays hidden; the dropdown opens from it when tapped.
  list.SetActive(false);
  dropdown.ListTemplate = &list;
  dropdown.SetOptions({{"one"}, {"two"}});
  dropdown.Changed += [&](int value) { _calls += std::to_string(value) + " "; };
  EXPECT_EQ(caption.GetText(), "one");

  Tap({50, 420});
  ASSERT_TRUE(dropdown.IsOpen());
  Tap({50, 120});  // both items are there; the last one is on top
  // Values are indices from 0, so the second option reports 1.
  EXPECT_EQ(Take(), "1 ");
  EXPECT_EQ(caption.GetText(), "two");
  EXPECT_FALSE(dropdown.IsOpen());

  Tap({50, 420});
  // A tap outside closes the list and leaves the choice as it was, so no listener is called.
  Tap({900, 700});
  EXPECT_FALSE(dropdown.IsOpen());
  EXPECT_EQ(Take(), "");
}

}  // namespace
}  // namespace qs
