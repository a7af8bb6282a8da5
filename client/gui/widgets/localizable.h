#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/format_argument.h"
#include "client/core/localisation/localizable_key.h"
#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::widgets {

// A text of a screen that shows a translation.
class ILocalizable {
 public:
  virtual ~ILocalizable() = default;

  // Shows the text of the key, with the arguments in its placeholders: Translate(kPrize, {amount, name}). An unknown
  // key leaves the label's own in place, with the new arguments; so an empty one only changes the arguments. On a label
  // without a key it is the text itself.
  virtual void Translate(std::string key, std::vector<FormatArgument> arguments = {}) = 0;

  // Until it is translated with arguments, a text with placeholders shows its key.
  virtual void ClearCachedArgs() = 0;
};

// Shows the translation on the text of the same object. A template names the key of a text that stays; it is translated
// when the object first shows, with what it was given until then.
class Localizable final : public Component, public ILocalizable {
 public:
  static constexpr LocalizableKey DefaultKey{"DEFAULT:EMPTY"};  // of a label that has none

  Setting<std::string> TranslationKey{"TranslationKey"};
  Sibling<Text> Label;

  void Translate(std::string key, std::vector<FormatArgument> arguments = {}) override;
  // With the arguments of the last time.
  void TranslateAgain(std::string key = {});
  void ClearCachedArgs() override { _arguments.reset(); }

 private:
  void OnCreated() override;
  bool HasKey() const { return *TranslationKey != std::string_view(DefaultKey); }
  void Show(std::string text);

  std::optional<std::vector<FormatArgument>> _arguments = std::vector<FormatArgument>();
};

}  // namespace qs::widgets
