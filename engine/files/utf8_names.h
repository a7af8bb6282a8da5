#pragma once

#include <locale.h>

namespace qs {

// libarchive reads and writes names that are not plain ASCII only in a UTF-8 locale. While one of these lives, its
// thread borrows one; the process keeps its own.
class Utf8Names {
 public:
  Utf8Names() : _before(uselocale(Utf8())) {}
  ~Utf8Names() { uselocale(_before); }
  Utf8Names(const Utf8Names&) = delete;
  Utf8Names& operator=(const Utf8Names&) = delete;

 private:
  static locale_t Utf8() {
    static const locale_t locale = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    return locale;
  }

  locale_t _before;
};

}  // namespace qs
