#pragma once

#include <string>
#include <string_view>

namespace qs {

// Writes compact JSON and inserts the commas automatically.
class JsonWriter {
 public:
  void Null() { Value() += "null"; }
  void Bool(bool value) { Value() += value ? "true" : "false"; }
  // The digits must already be a valid JSON number.
  void Number(std::string_view digits) { Value() += digits; }
  // Writes the shortest form that round-trips, always with a point or an exponent. Writes null for NaN and infinity.
  void Real(double value);
  void Real(float value);
  void Text(std::string_view text);

  void OpenArray() { Value() += '['; }
  void CloseArray() { _text += ']'; }
  void OpenObject() { Value() += '{'; }
  void CloseObject() { _text += '}'; }
  void Name(std::string_view name);

  std::string Take() { return std::move(_text); }

 private:
  std::string& Value();
  void Quote(std::string_view text);

  std::string _text;
};

}  // namespace qs
