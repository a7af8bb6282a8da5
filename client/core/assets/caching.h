#pragma once

#include <string>

namespace qs::assets {

// The location of downloaded files on disk.
class ICaching {
 public:
  virtual ~ICaching() = default;
  virtual const std::string& RootDirectory() const = 0;
};

}  // namespace qs::assets
