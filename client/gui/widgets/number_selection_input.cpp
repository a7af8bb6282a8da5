/*
 * Builds one button per selection and keeps one value chosen. A click colours its own label first,
 * then OnSelect lets the input reset the other choices and publish the value.
 */
#include "client/gui/widgets/number_selection_input.h"

template class qs::KnownComponent<qs::widgets::NumberSelectionObject>;

namespace qs::widgets {

void NumberSelectionObject::Initialise(NumberSelection selection) {
  LabelText->SetText(selection.Label);
  // The label is read above because this move empties selection.
  _numberSelection = std::move(selection);
  ResetSelection();
  Button->Clicked += {this, &NumberSelectionObject::Select};
}

void NumberSelectionObject::Select() {
  LabelText->SetColor(SelectedColour);
  OnSelect(Value());
}

void NumberSelectionInput::Initialise(std::string label, const std::vector<NumberSelection>& selections) {
  LabelText->SetText(std::move(label));
  for (const NumberSelection& each : selections) {
    NumberSelectionObject& choice = SelectionObjectTemplate.Create(SelectionObjectsParent.Get());
    choice.Initialise(each);
    choice.OnSelect += {this, &NumberSelectionInput::Select};
    _selectionObjects.emplace_back(&choice);
  }
}

void NumberSelectionInput::Select(int value) {
  for (const auto& each : _selectionObjects) {
    // Choices are compared by value, so two with the same value would both keep their highlight.
    if (each->Value() != value) each->ResetSelection();
  }
  Value = value;
  IsValueSet = true;
  OnValueChanged(value);
}

}  // namespace qs::widgets
