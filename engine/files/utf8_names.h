#pragma once

#include <locale.h>

namespace qs {

// libarchive handles non-ASCII names only in a UTF-8 locale. This guard switches the current thread to such a locale
// for its lifetime; the process locale is unchanged.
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
