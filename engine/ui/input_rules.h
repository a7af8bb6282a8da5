#pragma once

#include <string>

#include "engine/input/on_screen_keyboard.h"

namespace qs {

// What a field is for. Templates store the numbers, so they must not change.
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

// Returns the letter to insert at `place`, or 0 if it is not allowed there. Capitalises names.
char32_t Admit(ContentType content, std::u32string_view text, std::size_t place, char32_t letter);

}  // namespace qs
