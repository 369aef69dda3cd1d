/*
 * What an athlete on Windows clicks. It starts .NET in the folder beside it, and says so when that folder is missing: .NET's own starter
 * then ends without a word, and who opens the program inside a ZIP file sees nothing happen.
 *
 * Made into starter.exe, which lies beside this file so that publishing needs no C compiler. It holds nothing but this:
 *   x86_64-w64-mingw32-gcc -Os -s -Wall -Wextra -nostdlib -e start -o starter.exe starter.c -lkernel32 -luser32 -lshell32
 */
#include <windows.h>

#define LONGEST 32768

/* Publishing writes the program's path here, in the place of the text that .NET's own starter has for it. */
static volatile char program[1024] = "c3ab8ff13720e8ad9047dd39466b3c8974e592c2fa383d4a3960714caef0c4f2";

typedef int (*Run)(int count, wchar_t **words, const wchar_t *starter, const wchar_t *folder, const wchar_t *program);

static wchar_t starter[LONGEST], started[LONGEST], folder[LONGEST], library[LONGEST + 16], text[LONGEST + 512];

static int complain(const wchar_t *name)
{
    lstrcpyW(text, name);
    lstrcatW(text, L" needs the folder \"program\" that came with it, with all its files.\n\n"
        L"If you opened it inside a ZIP file, unpack all of that first. If you moved it, put it back: a shortcut to it can lie anywhere.");
    MessageBoxW(NULL, text, name, MB_ICONERROR | MB_SETFOREGROUND);
    return 1;
}

static int begin(void)
{
    /* What .NET answers when it cannot begin; the program's own answers are small. */
    const unsigned first_failure = 0x80008081, last_failure = 0x800080ff;
    int count;
    wchar_t **words = CommandLineToArgvW(GetCommandLineW(), &count), *name = starter, *end;

    GetModuleFileNameW(NULL, starter, LONGEST);
    for (end = starter; *end; end++)
        if (*end == L'\\') name = end + 1;

    lstrcpynW(started, starter, (int)(name - starter) + 1);
    MultiByteToWideChar(CP_UTF8, 0, (const char *)program, -1, started + (name - starter), (int)(LONGEST - (name - starter)));
    lstrcpyW(folder, started);
    for (end = folder + lstrlenW(folder); end > folder && *end != L'\\'; end--) { }
    *end = 0;
    lstrcpyW(library, folder);
    lstrcatW(library, L"\\hostfxr.dll");

    HMODULE host = GetFileAttributesW(started) == INVALID_FILE_ATTRIBUTES ? NULL : LoadLibraryExW(library, NULL, LOAD_WITH_ALTERED_SEARCH_PATH);
    Run run = host ? (Run)(void *)GetProcAddress(host, "hostfxr_main_startupinfo") : NULL;
    if (!run) return complain(name);

    int answer = run(count, words, starter, folder, started);
    return (unsigned)answer >= first_failure && (unsigned)answer <= last_failure ? complain(name) : answer;
}

void start(void)
{
    ExitProcess((UINT)begin());
}
