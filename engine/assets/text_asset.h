#pragma once

#include <string>

#include "base/object.h"

namespace qs {

// The raw content of a file.
class TextAsset final : public Object {
 public:
  std::string Name;
  std::string Bytes;

  // As UTF-8, without a byte-order mark.
  std::string Text() const;
};

}  // namespace qs
