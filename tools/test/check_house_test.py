"""Lets check_house look at small houses, each with one include in it."""
import pathlib
import subprocess
import sys
import tempfile
import unittest

TOOL = pathlib.Path(__file__).resolve().parent.parent / "check_house"


def check(file, include):
    with tempfile.TemporaryDirectory() as root:
        for name, text in (("client/shop/impl/cart.h", ""), (file, f"// A file.\n#include {include}\n")):
            path = pathlib.Path(root, name)
            path.parent.mkdir(parents=True, exist_ok=True)
            path.write_text(text)
        return subprocess.run([sys.executable, TOOL, root], capture_output=True, text=True)


class CheckHouse(unittest.TestCase):
    def test_refuses_and_names_the_line(self):
        for file, include, reason in (
            ("base/a.cpp", '"engine/engine.h"', "base/ must not see engine/"),
            ("base/a.cpp", "<engine/engine.h>", "base/ must not see engine/"),
            ("engine/ui/a.h", '"client/shop/shop.h"', "engine/ must not see client/"),
            ("client/wallet/a.cpp", '"sandbox/backend.h"', "client/ must not see sandbox/"),
            ("client/wallet/a.cpp", '"client/shop/impl/cart.h"', "the inside of client/shop/"),
            ("client/wallet/a.inc", '"client/shop/ui/shelf.h"', "the inside of client/shop/"),
            ("client/wallet/a.cpp", '"../shop/impl/cart.h"', "the inside of client/shop/"),
            ("client/shopping/test/a.cpp", '"client/shop/impl/cart.h"', "the inside of client/shop/"),
            ("client/wallet/a.cpp", '"engine/testing/stage.h"', "only tests"),
            ("engine/a.h", "<boost/asio.hpp>", "heavy library"),
            ("engine/a.h", "<png.h>", "heavy library"),
            ("client/wallet/impl/a.h", '"curl/curl.h"', "heavy library"),
        ):
            with self.subTest(file=file, include=include):
                result = check(file, include)
                self.assertEqual(result.returncode, 1)
                self.assertIn(f"{file}:2: {include[1:-1]}: {reason}", result.stdout)

    def test_allows(self):
        for file, include in (
            ("engine/a.h", '"base/event.h"'),
            ("engine/a.cpp", "<curl/curl.h>"),
            ("client/wallet/impl/a.h", '"client/shop/shop.h"'),
            ("client/wallet/a.h", '"engine/ui/button.h"'),
            ("client/shop/test/a.cpp", '"client/shop/impl/cart.h"'),
        ):
            with self.subTest(file=file, include=include):
                result = check(file, include)
                self.assertEqual((result.returncode, result.stdout), (0, ""))


if __name__ == "__main__":
    unittest.main()
