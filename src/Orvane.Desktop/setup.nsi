; Makes artifacts/Orvane-setup.exe from the published folder artifacts/win-x64:  makensis src/Orvane.Desktop/setup.nsi
Unicode true
Target amd64-unicode
SetCompressor /SOLID lzma
Name "Orvane"
OutFile "../../artifacts/Orvane-setup.exe"
Icon "orvane.ico"
; For this user alone, so that no administrator is asked.
RequestExecutionLevel user
InstallDir "$LOCALAPPDATA\Programs\Orvane"
AutoCloseWindow true
Page instfiles
UninstPage uninstConfirm
UninstPage instfiles
!define ENTRY "Software\Microsoft\Windows\CurrentVersion\Uninstall\Orvane"

Section
  ; Windows renames no folder with an open file in it: then the old program stays whole.
  IfFileExists "$INSTDIR\program\*.*" 0 free
  ClearErrors
  Rename "$INSTDIR\program" "$INSTDIR\before"
  IfErrors 0 closed
  MessageBox MB_OK|MB_ICONEXCLAMATION "Orvane is still open. Close it, then start the setup again." /SD IDOK
  Abort
closed:
  RMDir /r "$INSTDIR\before"
free:
  SetOutPath "$INSTDIR"
  File /r "../../artifacts/win-x64/*"
  CreateShortcut "$SMPROGRAMS\Orvane.lnk" "$INSTDIR\Orvane.exe"
  WriteUninstaller "$INSTDIR\Remove Orvane.exe"
  WriteRegStr HKCU "${ENTRY}" "DisplayName" "Orvane"
  WriteRegStr HKCU "${ENTRY}" "DisplayIcon" "$INSTDIR\Orvane.exe"
  WriteRegStr HKCU "${ENTRY}" "UninstallString" '"$INSTDIR\Remove Orvane.exe"'
SectionEnd

Function .onInstSuccess
  IfSilent +2
  Exec '"$INSTDIR\Orvane.exe"'
FunctionEnd

Section "Uninstall"
  RMDir /r "$INSTDIR\before"
  RMDir /r "$INSTDIR\program"
  Delete "$INSTDIR\NOTICES.txt"
  Delete "$INSTDIR\Orvane.exe"
  Delete "$INSTDIR\Remove Orvane.exe"
  RMDir "$INSTDIR"
  Delete "$SMPROGRAMS\Orvane.lnk"
  DeleteRegKey HKCU "${ENTRY}"
SectionEnd
