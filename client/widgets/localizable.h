#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/fields.h"

namespace qs {
class Text;
}

namespace qs::widgets {

// A text of a screen that shows a translation.
class ILocalizable {
 public:
  virtual ~ILocalizable() = default;

  // The arguments fill the placeholders of the key's text.
  virtual void Translate(std::string key, std::vector<std::string> arguments) = 0;
};

// Shows the translation on the text of the same object. A template names the key of a text that stays; it is translated
// when the object first shows.
class Localizable : public Component, public ILocalizable {
 public:
  static constexpr const char* DefaultKey = "DEFAULT:EMPTY";  // of a label that has none

  Setting<std::string> TranslationKey{"TranslationKey"};
  Sibling<Text> Label;

  // An unknown key leaves the label's own in place, with the new arguments. On a label without a key it is the text
  // itself.
  void Translate(std::string key, std::vector<std::string> arguments = {}) override;
  // Until it is translated with arguments, a text with placeholders shows its key.
  void ClearCachedArgs() { _arguments.reset(); }

 private:
  void OnCreated() override;
  void Show(const std::string& text);

  std::optional<std::vector<std::string>> _arguments = std::vector<std::string>();
};

}  // namespace qs::widgets
