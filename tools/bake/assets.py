#!/usr/bin/env python3
"""Brings build/assets up to date: all that the game reads at run time, in one folder that every preset shares.
assets.py phone makes build/phone of it, which is what lies in the package of a phone.

Each part is made anew only when what it is made of has changed, and takes the place of the old one at once. Builds of
several presets may run this at the same time.
"""
import fcntl
import hashlib
import os
import shutil
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor

ROOT = os.path.dirname(os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
WORK = os.path.join(ROOT, "build", "bake")
ASSETS = os.path.join(ROOT, "build", "assets")
PHONE = os.path.join(ROOT, "build", "phone")
FONTS = {
    "LilitaOne-Regular.ttf": "node_modules/@expo-google-fonts/lilita-one/400Regular/LilitaOne_400Regular.ttf",
    "Rubik-Bold.ttf": "node_modules/@expo-google-fonts/rubik/700Bold/Rubik_700Bold.ttf",
    "NotoSansThai-Bold.ttf": "node_modules/@expo-google-fonts/noto-sans-thai/700Bold/NotoSansThai_700Bold.ttf",
    "Rubik-Black.ttf": "node_modules/@expo-google-fonts/rubik/900Black/Rubik_900Black.ttf",
}
NOTO = "/usr/share/fonts/truetype/noto/"
# What names are written in beside the scripts of Rubik. "" is Greek, and the rarer Latin and Cyrillic letters.
SCRIPTS = ["", "Arabic", "Armenian", "Bengali", "Canadian Aboriginal", "Cherokee", "Devanagari", "Ethiopic", "Georgian", "Gujarati",
           "Gurmukhi", "Javanese", "Kannada", "Khmer", "Lao", "Malayalam", "Meetei Mayek", "Myanmar", "Ol Chiki", "Oriya",
           "Sinhala", "Tamil", "Telugu", "Thaana"]
OTHERS = [NOTO + "NotoSans" + script.replace(" ", "") + "-Bold.ttf" for script in SCRIPTS] + [
    NOTO + "NotoSerifTibetan-Bold.ttf", NOTO + "NotoSansNKo-Regular.ttf",
    NOTO + "NotoSansTifinagh-Regular.ttf", NOTO + "NotoSansMongolian-Regular.ttf"]
RARE_CHINESE = "/usr/share/fonts/truetype/droid/DroidSansFallbackFull.ttf"
CHINESE = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc"
CERTIFICATES = "/usr/share/ca-certificates/mozilla"  # of those whom the web trusts, without this machine's own

# The lists of bad words, by the names that the game calls languages.
WORDS = {"english": "en", "turkish": "tr", "spanish": "es", "portuguese": "pt", "german": "de", "french": "fr",
         "italian": "it", "russian": "ru"}


def run(*command): subprocess.run(command, check=True, stdout=sys.stderr)


def bake(folder):
    """Draws and bakes the art: atlases/ and sprites/."""
    drawings = os.path.join(WORK, "drawings")
    shutil.rmtree(drawings, ignore_errors=True)
    run(sys.executable, os.path.join(ROOT, "assets/art/generate.py"), drawings)
    # Its own optimised build: with a preset's sanitizers baking would take minutes. Fresh, or a renamed project couldn't bake.
    run("cmake", "--fresh", "-S", os.path.join(ROOT, "tools/bake"), "-B", os.path.join(WORK, "program"), "-G",
        "Ninja", "-DCMAKE_BUILD_TYPE=Release", "--log-level=WARNING")
    run("cmake", "--build", os.path.join(WORK, "program"))
    run(os.path.join(WORK, "program", "bake"), drawings, folder)


def pack(folder):
    run(os.path.join(WORK, "program", "textures"), ASSETS, folder)
    # And in 256 colours, for phones that can't show those. The others, too, read sizes and clear parts here.
    pictures = [os.path.join(name, file) for name in FOLDERS["art"] for file in os.listdir(os.path.join(ASSETS, name))
                if file.endswith(".png")]
    with ThreadPoolExecutor() as pool:
        list(pool.map(lambda name: run("pngquant", "--nofs", "--posterize", "2", "--output", os.path.join(folder, name),
                                       "256", os.path.join(ASSETS, name)), pictures))


def copy_fonts(folder):
    for name, source in FONTS.items():
        shutil.copyfile(os.path.join(ROOT, source), os.path.join(folder, name))
    run("/usr/bin/python3", os.path.join(ROOT, "tools/bake/emoji.py"), NOTO + "NotoColorEmoji.ttf",
        os.path.join(folder, "NotoColorEmoji.ttf"))
    # An eighth of the whole one: what Chinese, Japanese and Korean write every day. Rarer letters come from another font.
    # The face is the one for simplified Chinese; Korean and Japanese letters are the same in all.
    usual = {chr(code) for code in range(0x2000, 0xFFEF) for charset in ("gb2312", "shift_jis", "cp949")
             if len(chr(code).encode(charset, "ignore")) == 2}
    rare = {chr(code) for code in [*range(0x2000, 0xD800), *range(0xF900, 0xFFEF)]} - usual

    def get_name(source): return os.path.basename(source).replace(".ttc", ".otf")

    def subset(source, *options):
        run("pyftsubset", source, "--no-hinting", *options, "--output-file=" + os.path.join(folder, get_name(source)))

    def subset_chinese(source, letters, *options):
        subset(source, "--text=" + "".join(sorted(letters)), "--layout-features=", "--drop-tables+=GSUB,GPOS,vhea,vmtx,VORG,BASE",
               *options)

    with ThreadPoolExecutor() as pool:
        jobs = [pool.submit(subset, source, "--unicodes=*", "--layout-features=*") for source in OTHERS]
        jobs.append(pool.submit(subset_chinese, CHINESE, usual, "--font-number=2"))
        jobs.append(pool.submit(subset_chinese, RARE_CHINESE, rare))
        for job in jobs:
            job.result()
    # In the order in which the game looks for a letter.
    with open(os.path.join(folder, "others.txt"), "w") as file:
        file.writelines(get_name(source) + "\n" for source in ["NotoSansThai-Bold.ttf", CHINESE, *OTHERS, RARE_CHINESE])


def copy_words(folder):
    shutil.copytree(os.path.join(ROOT, "assets/words"), folder, dirs_exist_ok=True)
    for name, code in WORDS.items():
        shutil.copyfile(os.path.join(ROOT, "node_modules/naughty-words", code + ".json"),
                        os.path.join(folder, name + ".json"))


def copy_of(source):
    """All but the folder `source` within, which holds what its files are made with."""
    return lambda folder: shutil.copytree(os.path.join(ROOT, source), folder, dirs_exist_ok=True,
                                          ignore=shutil.ignore_patterns("source"))


def copy_layouts(folder):
    """The kit's own have their template's name already, a feature's lie beside its classes and are named like these:
    src/features/party/versus_dialog.xml is the template VersusDialog."""
    copy_of("assets/layouts")(folder)
    copy_of("assets/effects")(folder)
    copy_of("assets/offers")(folder)
    for source, _, names in os.walk(os.path.join(ROOT, "src/features")):
        for name in names:
            if name.endswith(".xml"):
                template = "".join(word[:1].upper() + word[1:] for word in name.split("_"))
                shutil.copyfile(os.path.join(source, name), os.path.join(folder, template))


def fill_package(folder):
    shutil.copytree(ASSETS, folder, dirs_exist_ok=True, ignore=shutil.ignore_patterns("*.png", "*.old"))
    shutil.copytree(os.path.join(ASSETS, "packed"), folder, dirs_exist_ok=True, ignore=shutil.ignore_patterns("*.astc"))
    with open(os.path.join(folder, "certificates.pem"), "wb") as certificates:
        for name in sorted(os.listdir(CERTIFICATES)):
            with open(os.path.join(CERTIFICATES, name), "rb") as file:
                certificates.write(file.read())
    # What src/app/unpack_assets.cpp reads: digest, size and name of each file.
    names = sorted(os.path.relpath(os.path.join(inner, name), folder) for inner, _, names in os.walk(folder) for name in names)
    with open(os.path.join(folder, "list.txt"), "w") as lines:
        for name in names:
            with open(os.path.join(folder, name), "rb") as file:
                data = file.read()
            lines.write("%s %d %s\n" % (hashlib.sha256(data).hexdigest(), len(data), name))


# part: how it is made, and of what
PARTS = {
    "art": (bake, ["assets/art", "tools/bake", "package-lock.json"]),
    "fonts": (copy_fonts, ["tools/bake/assets.py", "package-lock.json"]),
    "layouts": (copy_layouts, ["assets/layouts", "assets/effects", "assets/offers", "src/features/**.xml", "tools/bake/assets.py"]),
    "texts": (copy_of("assets/texts"), ["assets/texts"]),
    "words": (copy_words, ["assets/words", "tools/bake/assets.py", "package-lock.json"]),
    "settings": (copy_of("settings"), ["settings"]),
    "sounds": (copy_of("assets/sounds"), ["assets/sounds"]),
}
# The art fills two folders, every other part the one with its name.
FOLDERS = {"art": ["atlases", "sprites"]}
if sys.argv[1:] == ["phone"]:
    PARTS["packed"] = (pack, PARTS["art"][1])
    PARTS["phone"] = (fill_package, ["tools/bake/assets.py", CERTIFICATES] + [os.path.join(WORK, part + ".digest") for part in PARTS])


def get_place(name): return PHONE if name == "phone" else os.path.join(ASSETS, name)


def digest(sources):
    state = hashlib.sha256()
    for source in sources:
        source, _, ending = os.path.join(ROOT, source).partition("**")
        files = [source] if os.path.isfile(source) else [
            os.path.join(folder, name) for folder, _, names in os.walk(source) if "__pycache__" not in folder
            for name in names if name.endswith(ending)]
        for file in sorted(files):
            state.update(os.path.relpath(file, ROOT).encode() + b"\0")
            with open(file, "rb") as data:
                state.update(hashlib.sha256(data.read()).digest())
    return state.hexdigest()


def replace(part, made):
    for name in FOLDERS.get(part, [part]):
        old, new = get_place(name), os.path.join(made, name) if part in FOLDERS else made
        shutil.rmtree(old + ".old", ignore_errors=True)
        if os.path.exists(old):
            os.rename(old, old + ".old")
        os.rename(new, old)
        shutil.rmtree(old + ".old", ignore_errors=True)


def update(part):
    make, sources = PARTS[part]
    stamp, made = os.path.join(WORK, part + ".digest"), os.path.join(WORK, part + ".new")
    now = digest(sources)
    if all(os.path.isdir(get_place(name)) for name in FOLDERS.get(part, [part])) and os.path.exists(stamp):
        with open(stamp) as file:
            if file.read() == now:
                return
    shutil.rmtree(made, ignore_errors=True)
    os.makedirs(made)
    make(made)
    replace(part, made)
    shutil.rmtree(made, ignore_errors=True)
    with open(stamp, "w") as file:
        file.write(now)


os.makedirs(WORK, exist_ok=True)
os.makedirs(ASSETS, exist_ok=True)
with open(os.path.join(WORK, "lock"), "w") as lock:
    fcntl.flock(lock, fcntl.LOCK_EX)
    try:
        for part, (_, sources) in PARTS.items():
            if os.path.exists(os.path.join(ROOT, sources[0])):
                update(part)
    except subprocess.CalledProcessError as error:
        sys.exit("assets: %s failed" % error.cmd[0])  # it has said why
