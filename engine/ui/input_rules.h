#pragma once

#include <string>

#include "engine/input/on_screen_keyboard.h"

namespace qs {

// What a field is for. The numbers stand in templates.
enum class ContentType {
  Standard,
  Autocorrected,
  IntegerNumber,
  DecimalNumber,
  Alphanumeric,
  Name,
  EmailAddress,
  Password,
  Pin,
  Custom,
};

KeyboardType KeyboardFor(ContentType content);
bool IsSecret(ContentType content);

// The letter as it may be put into the text before `place`, or 0 when it may not. Names get their capitals here.
char32_t Admit(ContentType content, std::u32string_view text, std::size_t place, char32_t letter);

}  // namespace qs
