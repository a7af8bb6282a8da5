/*
 * Declares an integer input made of buttons, one for each choice. A choice keeps its label and
 * number and reports a click through OnSelect; the input listens to its choices, resets the others
 * and publishes the number through IInput.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/gui/widgets/input.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::widgets {

struct NumberSelection {
  std::string Label;
  int Value = 0;
};

// The button of one choice.
class NumberSelectionObject final : public Component {
 public:
  // Raised on each click with Value(), even if this choice is already selected.
  Event<int> OnSelect;
  Setting<Color> SelectedColour{"_selectedColour", {1, 1, 1, 1}};
  Setting<Color> DefaultColour{"_defaultColour", {0.5f, 0.5f, 0.5f, 1}};
  Ref<qs::Button> Button{"_button"};
  Ref<Text> LabelText{"_labelText"};

  void Initialise(NumberSelection selection);
  void ResetSelection() { LabelText->SetColor(DefaultColour); }
  // Gives -1 until Initialise has stored a selection, so a choice whose own value is -1 looks the
  // same.
  int Value() const { return _numberSelection ? _numberSelection->Value : -1; }

 private:
  void Select();

  std::optional<NumberSelection> _numberSelection;
};

// An input for an integer chosen with buttons. Views declare it as a Record.
class NumberSelectionInput final : public Object, public IInput<int> {
 public:
  Ref<Text> LabelText{"_labelText"};
  TemplateRef<NumberSelectionObject> SelectionObjectTemplate{"_selectionObjectTemplate"};
  Ref<GameObject> SelectionObjectsParent{"_selectionObjectsParent"};

  void Initialise(std::string label, const std::vector<NumberSelection>& selections);

 private:
  void Select(int value);

  // Filled by Initialise in the order of the selections; Select walks it to reset the other
  // choices.
  std::vector<Handle<NumberSelectionObject>> _selectionObjects;
};

}  // namespace qs::widgets
