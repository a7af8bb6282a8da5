#pragma once

#include <string>
#include <vector>

namespace qs::widgets {

// A text of a screen that shows a translation.
class ILocalizable {
 public:
  virtual ~ILocalizable() = default;

  // The arguments fill the placeholders of the key's text.
  virtual void Translate(std::string key, std::vector<std::string> arguments) = 0;
};

}  // namespace qs::widgets
