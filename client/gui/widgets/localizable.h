#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/format_argument.h"
#include "client/core/localisation/localizable_key.h"
#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::widgets {

// A label that shows a translation.
class ILocalizable {
 public:
  virtual ~ILocalizable() = default;

  // Shows the key's text with the arguments in its placeholders: Translate(kPrize, {amount, name}). With an unknown or
  // empty key, the label keeps its current key and only the arguments change. If the label has no key either, the given
  // string is shown as plain text.
  virtual void Translate(std::string key, std::vector<FormatArgument> arguments = {}) = 0;

  // Until it is translated with arguments, a text with placeholders shows its key.
  virtual void ClearCachedArgs() = 0;
};

// Shows a translation in the Text of the same object. For a fixed text the template sets the key; it is translated when
// the object is first shown, with any arguments passed before that.
class Localizable final : public Component, public ILocalizable {
 public:
  static constexpr LocalizableKey DefaultKey{"DEFAULT:EMPTY"};  // means that the label has no key

  Setting<std::string> TranslationKey{"TranslationKey"};
  Sibling<Text> Label;

  void Translate(std::string key, std::vector<FormatArgument> arguments = {}) override;
  // Translates a key, or shows any other string as plain text, even if the label had a key.
  void TranslateOrShow(std::string keyOrText);
  // Reuses the arguments of the last call.
  void TranslateAgain(std::string key = {});
  void ClearCachedArgs() override { _arguments.reset(); }

 private:
  void OnCreated() override;
  bool HasKey() const { return *TranslationKey != std::string_view(DefaultKey); }
  void Show(std::string text);

  std::optional<std::vector<FormatArgument>> _arguments = std::vector<FormatArgument>();
};

}  // namespace qs::widgets
