; The installer of a published folder. tools/Club starts this and gives the words in capitals, all paths in full.
Unicode true
Target amd64-unicode
SetCompressor /SOLID lzma
; In texts one "&" alone marks a key.
!searchreplace SHOWN "${PRODUCT}" "&" "&&"
Name "${PRODUCT}" "${SHOWN}"
OutFile "${SETUP}"
Icon "${ICON}"
UninstallIcon "${ICON}"
; For this user alone, so that no administrator is asked. What users have lies elsewhere, and stays when the program is replaced or removed.
RequestExecutionLevel user
InstallDir "$LOCALAPPDATA\Programs\${PRODUCT}"
AutoCloseWindow true
Page instfiles
UninstPage uninstConfirm
UninstPage instfiles
VIProductVersion "${NUMBER}"
VIAddVersionKey "ProductName" "${PRODUCT}"
VIAddVersionKey "CompanyName" "${COMPANY}"
VIAddVersionKey "FileDescription" "${PRODUCT} Setup"
VIAddVersionKey "FileVersion" "${VERSION}"
VIAddVersionKey "ProductVersion" "${VERSION}"
VIAddVersionKey "LegalCopyright" ""
!define ENTRY "Software\Microsoft\Windows\CurrentVersion\Uninstall\${PRODUCT}"

Section
  ; Windows renames no folder with an open file in it: then the old program stays whole.
  RMDir /r "$INSTDIR\before"
  IfFileExists "$INSTDIR\program\*.*" 0 free
  ClearErrors
  Rename "$INSTDIR\program" "$INSTDIR\before"
  IfErrors 0 closed
  MessageBox MB_OK|MB_ICONEXCLAMATION "${PRODUCT} is still open. Close it, then start the setup again." /SD IDOK
  Abort
closed:
  RMDir /r "$INSTDIR\before"
free:
  SetOutPath "$INSTDIR"
  File /r "${FOLDER}/*"
  CreateShortcut "$SMPROGRAMS\${PRODUCT}.lnk" "$INSTDIR\${PRODUCT}.exe"
  WriteUninstaller "$INSTDIR\Remove ${PRODUCT}.exe"
  WriteRegStr HKCU "${ENTRY}" "DisplayName" "${PRODUCT}"
  WriteRegStr HKCU "${ENTRY}" "DisplayVersion" "${VERSION}"
  WriteRegStr HKCU "${ENTRY}" "Publisher" "${COMPANY}"
  WriteRegStr HKCU "${ENTRY}" "DisplayIcon" "$INSTDIR\${PRODUCT}.exe"
  WriteRegStr HKCU "${ENTRY}" "UninstallString" "$\"$INSTDIR\Remove ${PRODUCT}.exe$\""
SectionEnd

Function .onInstSuccess
  IfSilent +2
  Exec "$\"$INSTDIR\${PRODUCT}.exe$\""
FunctionEnd

Section "Uninstall"
  RMDir /r "$INSTDIR\before"
  RMDir /r "$INSTDIR\program"
  Delete "$INSTDIR\NOTICES.txt"
  Delete "$INSTDIR\${PRODUCT}.exe"
  Delete "$INSTDIR\Remove ${PRODUCT}.exe"
  RMDir "$INSTDIR"
  Delete "$SMPROGRAMS\${PRODUCT}.lnk"
  DeleteRegKey HKCU "${ENTRY}"
SectionEnd
