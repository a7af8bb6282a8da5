#pragma once

#include <string>

#include "base/object.h"

namespace qs {

// A file that is taken as it is.
class TextAsset final : public Object {
 public:
  std::string Name;
  std::string Bytes;

  // As UTF-8, without a byte-order mark.
  std::string Text() const;
};

}  // namespace qs
