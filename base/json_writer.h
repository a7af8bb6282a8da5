#pragma once

#include <string>
#include <string_view>

namespace qs {

// Writes compact JSON; the commas come by themselves.
class JsonWriter {
 public:
  void Null() { Value() += "null"; }
  void Bool(bool value) { Value() += value ? "true" : "false"; }
  // Digits that are a JSON number already.
  void Number(std::string_view digits) { Value() += digits; }
  // The shortest digits that read as the same number, always with a point or an exponent. Null for what JSON lacks.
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
