#pragma once

#include <string>

#include "base/object.h"
#include "client/gui/widgets/input.h"
#include "engine/scene/fields.h"
#include "engine/ui/input_field.h"

namespace qs::widgets {

// An input for a typed integer. Views declare it as a Record.
class NumberInput final : public Object, public IInput<int> {
 public:
  Ref<Text> LabelText{"_labelText"};
  Ref<InputField> NumberInputField{"_numberInputField"};

  void Initialise(std::string label, int minimum, int maximum);
  void Clear() { NumberInputField->SetTextSilently(""); }

 private:
  void OnTextChanged(const std::string& text);

  int _minValue = 0;
  int _maxValue = 0;
};

}  // namespace qs::widgets
