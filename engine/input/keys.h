#pragma once

namespace qs {

// A key of the device or of a keyboard. A character key has the character's code: static_cast<Key>('c').
enum class Key {
  Backspace = 8,
  Tab = 9,
  Enter = 13,
  Back = 27,  // the device's back key, or escape
  BackQuote = '`',
  Delete = 127,
  Left = 256,
  Right,
  Up,
  Down,
  Home,
  End,
};

}  // namespace qs
