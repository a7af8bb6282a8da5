/*
 * Filters what is typed down to digits, parses it and publishes the number. Initialise must run
 * first, as it stores the range and subscribes to the field.
 */
#include "client/gui/widgets/number_input.h"

#include <charconv>

namespace qs::widgets {

void NumberInput::Initialise(std::string label, int minimum, int maximum) {
  LabelText->SetText(std::move(label));
  _minValue = minimum;
  _maxValue = maximum;
  NumberInputField->Changed += {this, &NumberInput::OnTextChanged};
}

void NumberInput::OnTextChanged(const std::string& text) {
  std::string digits = text;
  std::erase_if(digits, [](char each) { return each < '0' || each > '9'; });
  NumberInputField->SetTextSilently(digits);

  int number = 0;
  const bool isNumber = std::from_chars(digits.data(), digits.data() + digits.size(), number).ec == std::errc();
  // Empty or overflowing text leaves number at 0. An out-of-range number clears IsValueSet but
  // keeps the last valid Value, while listeners still get the number.
  IsValueSet = isNumber && number >= _minValue && number <= _maxValue;
  if (IsValueSet) Value = number;
  OnValueChanged(number);
}

}  // namespace qs::widgets
